using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>One characteristic, and what will be added to it. Some rows show only a part of this.</summary>
public sealed class CharacteristicView : Component
{
    public Label? Name { get; init; }
    public required Picture Icon { get; init; }
    public Label? Value { get; init; }
    public required Label NextValue { get; init; }

    /// <summary>The next one in a column of them.</summary>
    public static CharacteristicView Build(Area rows, bool hasGains)
    {
        var row = rows.Characteristic(0, 0, rows.Width, hasGains: hasGains);
        return row.Root.Add(new CharacteristicView { Name = row.DescriptionText, Icon = row.Icon, Value = row.ValueText, NextValue = row.NextLevelValueText });
    }

    public void Initialize(string name, Sprite? icon, int value, int nextValue)
    {
        Name?.Text = name;
        Icon.Sprite = icon;
        Value?.Write(value);
        Value?.IsVisible = value > 0;
        NextValue.Write($"+{nextValue}");
        NextValue.IsVisible = nextValue > 0;
    }
}
