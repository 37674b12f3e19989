/*
 * Builds one scene that shows the kit's widgets side by side in their different states, with
 * English or Russian texts. Build fills the background, pins a page to the middle and lets one
 * method after another fill its own band of it, at fixed places within 1920 by 1080. The values
 * shown are set by hand, and no handlers are attached. PictureTests draws the page and fails when
 * a label reports its text as too long, so a new text has to fit its width in both languages.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Tests.Game.Ui;

/// <summary>Every piece of the kit on one page, with its states.</summary>
internal sealed class WidgetPage(bool isRussian)
{
    private static readonly TextStyle Small = new(18, FontWeight.Medium, Color.Parse("#C9A995"));

    /// <summary>
    /// Holds everything that is built, so an instance is good for one Build: a second call would
    /// add all the widgets to the same kit again.
    /// </summary>
    private readonly Kit _ui = new(Sprites.BuiltIn);

    public SceneObject Build()
    {
        _ui.Screen.Fill(Theme.Window, 0, 0, 1920, 1080);
        var page = _ui.Pinned(Alignment.MiddleCenter);
        Buttons(page);
        WindowsAndFields(page);
        CardsAndNumbers(page);
        ListsAndPeople(page);
        Type(page);
        return _ui.Scene(new Page());
    }

    /// <summary>
    /// Both texts stand at the place of use, so one can't be changed without seeing the other.
    /// </summary>
    private string T(string english, string russian) => isRussian ? russian : english;

    /// <summary>
    /// Notes bypass T and stay English in both languages. They name the pieces and states for
    /// whoever looks at the picture.
    /// </summary>
    private static void Note(Area page, string text, float x, float cy) => page.Text(Small, x, cy, 600).Text = text;

    private void Buttons(Area page)
    {
        // Styles and texts are matched by index and must both have as many entries as the loop has
        // rounds. The ordinary style comes twice because the last button shows the disabled state.
        ButtonStyle[] styles = [ButtonStyle.Ordinary, ButtonStyle.Primary, ButtonStyle.Danger, ButtonStyle.Ordinary];
        string[] texts = [T("Cancel", "Отмена"), T("Build", "Построить"), T("Demolish", "Снести"), T("Build", "Построить")];
        for (var i = 0; i < 4; i++)
        {
            // A step of 210 with a width of 194 leaves gaps of 16. The fourth button ends at 660 +
            // 194 = 854, and the next one begins at 870, after the same gap.
            var button = page.Button(30 + i * 210, 24, 194, 84, styles[i]);
            button.Text = texts[i];
            // True for the first three; the fourth is the one that the note calls disabled.
            button.IsInteractable = i < 3;
        }
        Note(page, "button, _primary, _danger, _disabled", 34, 126);
        page.Button(870, 24, 190, 84, ButtonStyle.Primary, 22, "reset").Text = T("Reset", "Заново");
        page.ListButton(1070, 24, 214, 84, "chat").Text = T("Write to us", "Написать нам");
        Note(page, "with a picture; in a list, in two lines", 874, 126);
        var info = page.Hex(1350, 64, "info", 108);
        _ui.In(info).HexBadge().Text = "3";
        page.Hex(1470, 64, "upgrade", 108, ButtonStyle.HexPrimary);
        page.Hex(1590, 64, "market", 108).IsInteractable = false;
        Note(page, "hex_button, _primary, _disabled, badge", 1298, 126);
        page.Boost(1690, 24, 200, 84).Text = "14";
        Note(page, "ends a task at once", 1694, 126);
    }

    private void WindowsAndFields(Area page)
    {
        // The band's upper edge. Places below are counted from it, so the band moves as a whole
        // when it changes, though the neighbouring bands don't give way.
        const float y = 156;
        var window = new Window(_ui, page.Part(20, y - 10, 460, 270));
        window.Header().Text = T("Altar", "Алтарь");
        window.Level().Text = "6";
        window.Close();
        var text = window.Paragraph(Theme.Label.In(Theme.Muted), 52, 144, 356);
        text.Text = T("A window with its header, level and way out.", "Окно с заголовком, уровнем и выходом.");

        var tabs = page.Tabs(510, y, 2, 206);
        // Nothing is clicked here, so the first tab is made to look chosen by hand, with its frame
        // and a white caption. The second keeps the look it was built with and has its badge
        // switched on.
        tabs[0].Frame.Sprite = Sprites.BuiltIn["frames/tab"];
        (tabs[0].Caption.Text, tabs[0].Caption.Color) = (T("Battles", "Сражения"), Theme.White);
        (tabs[1].Caption.Text, tabs[1].Badge.Text, tabs[1].Badge.IsVisible) = (T("Messages", "Сообщения"), "12", true);
        // Put 69 below the tabs' upper edge and as far left as they are, so that it reads as the
        // page of the chosen tab.
        page.Frame("row", 510, y + 69, 420, 90).Text(Theme.Label.In(Theme.Cream), 24, 45, 372).Text = T(
            "The page continues the tab.", "Страница продолжает вкладку.");
        Note(page, "tab, tab_off, badge; page: row", 514, y + 180);

        page.TextField(960, y, 330).Text = "alvarin@mail.com";
        page.TextField(960, y + 84, 330, picture: "search").Placeholder!.Text = T("Search by name", "Поиск по имени");
        Note(page, "input: text, placeholder", 964, y + 180);
        page.Slider(1320, y + 30, 260).Value = 0.55f;
        page.Switch(1610, y + 30).IsOn = true;
        // Left as it was built, to stand beside the one that is switched on.
        page.Switch(1722, y + 30);
        page.Part(1836, y, 60, 60).CheckBox(0, 30).IsOn = true;
        Note(page, "slider, switch, check_box", 1324, y + 84);
        // The four bars share the width from 1320 to 1896 with gaps of 14: 1320 + 170 + 14 = 1504,
        // and so on. The last one ends where the dock below does, at 960 + 936.
        page.Bar(1320, y + 108, 170, 36).Value = 0.7f;
        page.Bar(1504, y + 108, 120, 36, Theme.Gold).Value = 0.6f;
        page.Bar(1638, y + 108, 120, 36, Theme.Experience).Value = 0.6f;
        page.Bar(1772, y + 108, 124, 36, Theme.Damage, isMirrored: true).Value = 0.6f;
        Note(page, "bars: task, collected, experience, enemy", 1324, y + 180);

        page.Frame("dock", 960, y + 200, 936, 70);
        Note(page, "dock: stands on the lower edge of the screen", 990, y + 238);
    }

    private void CardsAndNumbers(Area page)
    {
        const float y = 440;
        page.Frame("card", 30, y, 138, 180).Clickable();
        page.Frame("card", 182, y, 138, 180).Clickable().IsChosen = true;
        page.Frame("card_disabled", 334, y, 138, 180).Picture(69, 90, 80, "lock");
        Note(page, "card, selected, card_disabled", 34, y + 202);

        // Costs hands back two things: the place that gives out amounts one by one, and the label
        // for the time.
        var (prices, time) = page.Costs(510, y, 620, 84);
        prices.NextAmount(name: "wood").Text.Text = "1200";
        // The red is chosen here by passing the style; no stock is compared with the 800.
        prices.NextAmount(style: Theme.Number.In(Theme.Bad), name: "stone").Text.Text = "800";
        time.Text = T("25 min", "25 мин");
        Note(page, "well: prices, red when not covered; the time last", 514, y + 104);
        var attack = page.Characteristic(510, y + 122, 420, 72);
        attack.Icon.Sprite = Sprites.BuiltIn["attack_strength"];
        (attack.DescriptionText.Text, attack.ValueText.Text, attack.NextLevelValueText.Text) = (T("Attack", "Атака"), "24", "+6");
        Note(page, "row: one characteristic", 514, y + 214);

        var plate = page.Nameplate(1280, y + 36);
        (plate.Name.Text, plate.Level.Text) = (T("Market", "Рынок"), "7");
        Note(page, "title + level", 1180, y + 104);
        var crystals = page.Counter(1410, y + 10, 210, "crystal", canBuy: true);
        crystals.Text.Text = "36";
        // The bar is nullable, and this counter is the one that asks for it with hasBar. Its value
        // is set apart from the text and has to be kept in step by hand: 3240 / 5000 is 0.648,
        // entered as 0.65.
        var storage = page.Counter(1650, y + 10, 246, "storage", hasBar: true);
        (storage.Text.Text, storage.Bar!.Value) = ("3240/5000", 0.65f);
        Note(page, "counter, plus", 1434, y + 104);
        page.Plate(1270, y + 158).Text = "Ostermark";
        Note(page, "plate: over the map", 1180, y + 214);
        var tip = page.Frame("tooltip", 1440, y + 92, 460, 184);
        // Changes only the weight in a copy of the label style; the theme's own style stays as it
        // is.
        tip.Text(Theme.Label.In(Theme.Ink) with { Weight = FontWeight.Medium }, 130, 92, 260).Text = T("Shown while pressed.", "Видно, пока нажато.");
        Note(page, "tooltip", 1440, y + 214);
    }

    private void ListsAndPeople(Area page)
    {
        const float y = 704;
        var list = page.List(30, y, 380, 184);
        // Eight rows of 60 make at least 480 in a list 184 high, so about three are in view and
        // there is something to scroll.
        for (var i = 0; i < 8; i++)
        {
            var row = _ui.Child(list.Content, 380, 60).Frame("card", 0, 0, 380, 60);
            row.Clickable();
            // The brackets matter: without them the index and the 1 would be joined to the text
            // one after the other, giving "Row 01" and not "Row 1".
            row.Text(Theme.Name.Of(26), 20, 30, 340).Text = T("Row ", "Строка ") + (i + 1);
        }
        Note(page, "list: rows, scroll", 34, y + 202);

        var language = page.Dropdown(450, y, 300);
        // Set before Value, which is an index into these options. Each language is written in its
        // own words, whichever the page is in.
        language.Options = [new("English", Sprites.BuiltIn["flag_en"]), new("русский", Sprites.BuiltIn["flag_ru"])];
        language.Value = isRussian ? 1 : 0;
        // Shared by the choice with the picture and the two with texts, which makes them one set
        // of three.
        var group = page.Add(new ToggleGroup());
        page.Choice(450, y + 110, 60, 64, group, picture: "close");
        string[] choices = [T("Low", "Низкие"), T("High", "Высокие")];
        for (var i = 0; i < choices.Length; i++)
        {
            // A step of 144 with a width of 138 leaves gaps of 6, the same as after the picture
            // choice, which ends at 450 + 60 = 510.
            var choice = page.Choice(516 + i * 144, y + 110, 138, 64, group);
            // The choice is made without a text here, so its label is looked up among its
            // children; a choice without a label would throw.
            choice.Host.GetInChildren<Label>(true)!.Text = choices[i];
            choice.IsOn = i == 0;
        }
        Note(page, "drop-down; one of several", 454, y + 202);

        var avatar = page.Avatar(830, y + 24, 112);
        avatar.Sprite = Sprites.BuiltIn["avatar_03"];
        page.Level(934, y + 122, 62).Text = "12";
        Note(page, "portrait", 834, y + 202);
        page.Banner(1230, y + 76).Text = T("Won", "Победа");
        Note(page, "banner: title, ribbons", 1130, y + 202);
    }

    private void Type(Area page)
    {
        // Texts 400 wide from 1510 end at 1910, just inside the page, so there is no room to widen
        // them.
        const float x = 1510, y = 704;
        page.Text(Theme.Title, x, y + 20, 400).Text = T("Title 38 bold", "Заголовок 38");
        page.Text(Theme.Large, x, y + 66, 400).Text = T("Big button 36 bold", "Кнопка 36");
        page.Text(Theme.Number, x, y + 110, 400).Text = T("Name, number 30: 0123", "Имя, число 30: 0123");
        page.Text(Theme.Text, x, y + 150, 400).Text = T("Text 26 medium", "Текст 26: хлеб и эль");
        page.Text(Theme.Label, x, y + 186, 130).Text = T("Label 24", "Метка 24");
        // Shares its line with the label before it: that one is 130 wide, and this one starts at
        // 140.
        page.Text(Theme.Small, x + 140, y + 187, 250).Text = T("Smallest 22", "Мельче нет: 22");
        var rich = page.Paragraph(Theme.Text, 30, 950, 900, 110);
        // Without this the marks in the text below aren't meant as formatting.
        rich.HasTags = true;
        rich.Text = T(
            "A text may hold <b>bold words</b> and <color=#A5DC62>colours</color>; "
            + "it goes on in the next line where it finds no room, and is drawn a little smaller before anything is cut off.",
            "В тексте бывают <b>жирные слова</b> и <color=#A5DC62>цвета</color>; "
            + "где нет места, он переходит на следующую строку и становится чуть мельче, прежде чем что-то обрежется.");
        // Given a height, unlike the other fields on the page, to show a longer text in a taller
        // field.
        var many = page.TextField(960, 950, 600, 112);
        many.Text = T("Wolves in the forest to the west. Take the road along the coast.", "В лесу на западе волки. Идите по дороге вдоль берега.");
    }

    /// <summary>
    /// Scene wants a component to go with what was built; this one does nothing.
    /// </summary>
    private sealed class Page : Component;
}
