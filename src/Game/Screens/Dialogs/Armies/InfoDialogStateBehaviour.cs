using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A name, a level, a portrait, a description and characteristics.</summary>
public abstract class InfoDialogStateBehaviour<T> : QuiltarBehaviour<T>
    where T : class
{
    public required Window Window { get; init; }
    public required Label UnitDescriptionText { get; init; }
    public required Picture UnitPreviewImage { get; init; }
    public required SceneObject CharacteristicParent { get; init; }

    /// <summary>With a column for gains, or without.</summary>
    public required Func<bool, CharacteristicView> CreateCharacteristic { get; init; }

    public void SetUnitName(string? name) => Window.Header().Text = name ?? "";

    /// <summary>Whoever has no level shows none.</summary>
    public void SetUnitLevel(int level)
    {
        Window.Level().Write(level);
        Window.ShowLevel(level > 0);
    }

    public void SetUnitDescription(string? description) => UnitDescriptionText.Text = description ?? "";

    public void SetUnitPreviewSprite(Sprite? picture) => UnitPreviewImage.Sprite = picture;

    /// <param name="getValue">Of each characteristic.</param>
    /// <param name="getNextValue">At the next level, where that is of interest.</param>
    public void SetCharacteristics(IGameResources resources, Func<BattleStatId, int> getValue, Func<BattleStatId, int>? getNextValue = null)
    {
        CharacteristicParent.DestroyChildren();
        foreach (var stat in (BattleStatId[])[BattleStatId.Health, BattleStatId.AttackStrength, BattleStatId.DefenseStrength, BattleStatId.Speed])
        {
            var value = getValue(stat);
            var gain = getNextValue == null ? 0 : getNextValue(stat) - value;
            CreateCharacteristic(getNextValue != null).Initialize(MessageHelpers.GetLocalizedUnitStat(stat), resources.GetUnitStatIcon(stat), value, gain);
        }
    }
}
