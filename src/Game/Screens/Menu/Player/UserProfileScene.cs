/*
 * Builds the profile window: avatar, name and emblem at the top, a line of figures, and below it
 * either the account buttons or those for diplomacy. Both sets are built on the same spot, and
 * UserProfileBehaviour activates the one that fits the player. That behaviour also resizes the
 * window, so the positions here have to agree with its heights.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Menu;

internal static class UserProfileScene
{
    private const float Width = 1300;
    private const float Height = 740;
    /// <summary>
    /// The avatar is 260 wide, which leaves 40 before the name.
    /// </summary>
    private const float NameLeft = Window.Side + 300;
    /// <summary>
    /// The 482 are 300 to the left of the name, then a gap of 28 and the emblem's 154, so the
    /// emblem ends exactly at the right margin.
    /// </summary>
    private const float NameWidth = Width - 2 * Window.Side - 482;
    private const float Gap = 20;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(Width, Height);
        // It grows downward, so that nothing moves under the pointer.
        window.Rect.Pivot = new Vector2(0.5f, 1);
        // With the pivot at the top this puts the upper edge 370 above the centre. At a height of
        // 740 the window is centred; at 864 it reaches 494 below.
        window.Rect.AnchoredPosition = new Vector2(0, Height / 2);
        window.Header();

        var avatar = window.Frame("scene", Window.Side, Window.Top, 260, 260);
        var emblem = window.Frame("scene", NameLeft + NameWidth + 28, Window.Top, 154, 196);
        var face = avatar.Avatar(14, 14, 232);
        var level = avatar.Level(238, 228, 92);
        var coat = emblem.Picture(77, 84, 124);
        // The limit equals the longest name that UserProfileBehaviour.IsValidUserName accepts.
        var name = window.TextField(NameLeft, Window.Top, NameWidth, 84, limit: 25);
        foreach (var text in new[] { name.Label, name.Placeholder! }) (text.FontSize, text.Weight) = (34, FontWeight.Bold);
        var pencil = window.Picture(NameLeft + NameWidth - 44, Window.Top + 42, 44, "edit");
        window.Picture(NameLeft + 22, Window.Top + 128, 54, "experience");
        var account = window.Text(Theme.Label.In(Theme.Muted), NameLeft + 4, Window.Top + 186, NameWidth);

        var figures = Line(window, 436, 112);
        // Made before the other two figures, so it stands first in the line. It gets a card for a
        // frame because its whole panel becomes a button.
        var rating = Figure(figures, "rating", "card");
        var social = Line(window, 572, 96);
        // Two halves and the gap fill the inner width.
        var half = (window.Inside - Gap) / 2;
        var facebook = social.ListButton(half + Gap, 0, half, 96, "share", size: 26);
        // The caption ends at half - 144, just before the crystal, which begins at half - 137. A
        // wider one would run into it.
        facebook.Caption!.Rect.Place(76, 0, half - 220, 90);
        facebook.Host.Add(new TooltipController { LocalizeTextId = "user_profile.login_fb_reward_description" });
        ui.In(facebook).Picture(half - 112, 45, 50, "crystal");
        var row = Diplomacy(window, out var actions);
        var close = window.Close();
        // The name's pencil must stay first in EditIcons, since UserNameInputArrowPivot takes the
        // first entry. HiddenInCompactMode has to name both button sets, as either may be active.
        var view = new UserProfileBehaviour
        {
            Window = window,
            DiplomacyRow = row,
            DiplomacyButtons = actions,
            Experience = window.Add(new UserExperienceBehaviour
            {
                LevelText = level,
                Progress = window.Bar(NameLeft + 44, Window.Top + 112, NameWidth - 44, 34, Theme.Experience),
            }),
            Avatar = face,
            Emblem = coat,
            EmblemCaption = emblem.Text(Theme.Small.In(Theme.Peach), 77, 170, 144, TextAlign.Center),
            UserNameField = name,
            AccountId = account,
            RealmRating = rating,
            OpenRating = rating.Panel.Add(new Button { Look = ButtonStyle.Card.Look }),
            GlobalRating = Figure(figures, "rating"),
            Relation = Figure(figures, "peace"),
            ChangeAvatar = Changeable(avatar),
            ChangeEmblem = Changeable(emblem),
            EditIcons = [pencil.Host, Pencil(avatar, 22, 30), Pencil(emblem, 144, 14)],
            SocialButtons = social,
            RegisterEmail = social.ListButton(0, 0, half, 96, "mail", size: 26),
            RegisterFacebook = facebook,
            RegisterFacebookReward = ui.In(facebook).Text(Theme.Number.Of(28), half - 24, 45, 62, TextAlign.Right),
            Save = window.Footer.Button(ButtonStyle.Primary),
            CloseButton = close,
            HiddenInCompactMode = [figures, social, actions, account.Host, close.Host],
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        close.Clicked += view.OnClose;
        // Meant for the state in which Save is visible but disabled, as with a name that is too
        // short.
        view.Save.Host.Add(new ButtonTooltipController { DisableLocalizedTextId = "user_profile.name_rule" });
        ui.Tooltip();
        return ui.Scene(view);
    }

    /// <summary>What stands in it shares its width.</summary>
    private static Area Line(Window window, float y, float height)
    {
        var line = window.Part(Window.Side, y, window.Inside, height);
        // Children share the width, so when one is inactive the others can take up its room.
        line.Add(new HorizontalLayout { Shares = true, Spacing = Gap });
        return line;
    }

    private static ProfileFigure Figure(Area line, string picture, string frame = "well")
    {
        // The width of 100 is just a start, as the line sets the real one. That is why name and
        // value are made to span the width below.
        var well = line.Frame(frame, 0, 0, 100, 112);
        var name = well.Text(Theme.Label, 50, 30, 70, TextAlign.Center);
        name.Rect.SpanWidth();
        var value = well.AmountLine(0, 74, 100, alignment: Alignment.MiddleCenter);
        value.Rect.SpanWidth();
        var amount = value.NextAmount(54, Theme.Number.Of(42), picture);
        return new ProfileFigure(well, name, amount.Icon, amount.Text);
    }

    /// <summary>
    /// Turns the whole frame into a button, not just its pencil; the behaviour disables it where
    /// nothing can be saved.
    /// </summary>
    private static Button Changeable(Area area) => area.Add(new Button { Look = ButtonStyle.Card.Look });

    private static SceneObject Pencil(Area area, float cx, float cy)
    {
        // The given point is where the pencil's middle lands: the frame begins 34 to the left and
        // 30 above, and the picture sits at 34, 30 inside.
        var hexagon = area.Frame("hex_button", cx - 34, cy - 30, 68, 65);
        hexagon.Picture(34, 30, 37, "edit");
        return hexagon;
    }

    /// <summary>One click begins a war, so nothing else ever stands in its place.</summary>
    private static DiplomacyContentBehaviour Diplomacy(Window window, out Area area)
    {
        // A button of 104 and a gap of 20. It equals RowHeight in UserProfileBehaviour, so with
        // either one row or two, 52 stay free below the last button.
        const float below = 124;
        // The second variable is needed because the local function below can't capture an out
        // parameter.
        var buttons = area = window.Part(Window.Side, 584, window.Inside, 228);
        var width = (window.Inside - Gap) / 2;
        var right = width + Gap;
        // Peace, alliance and help lie on one spot, and dissolving and cancelling on another, so
        // at most one of each group may be visible at a time. War has the lower left to itself.
        return window.Add(new DiplomacyContentBehaviour
        {
            Name = window.Text(Theme.Name.Of(42), NameLeft + 4, Window.Top + 42, NameWidth),
            OpenChatButton = Action(0, 0, "chat"),
            DeclareWarButton = Action(0, below, "attack"),
            OfferPeaceButton = Action(right, 0, "peace"),
            OfferAllianceButton = Action(right, 0, "alliance"),
            HelpRequestButton = Action(right, 0, "help"),
            DissolveAllianceButton = Action(right, below, "broken_shield"),
            CancelOfferButton = Action(right, below, "cancel"),
        });

        Button Action(float x, float y, string picture) => buttons.Button(x, y, width, 104, size: 30, picture: picture);
    }
}
