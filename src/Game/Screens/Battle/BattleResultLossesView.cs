using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>Who of one side has fallen, kind by kind.</summary>
public sealed class BattleResultLossesView : Component
{
    /// <summary>Makes another cell in a row of so many.</summary>
    public required Func<int, BattleResultUnitBehaviour> UnitBlueprint { get; init; }

    public required SceneObject ContentRoot { get; init; }

    /// <summary>A frame round the list.</summary>
    public required SceneObject Glow { get; init; }

    public required Label CaptionText { get; init; }

    /// <summary>Says why the list is empty.</summary>
    public required Label NobodyText { get; init; }

    /// <summary>At the left, faces look to the right and wear blue.</summary>
    public required bool IsLeft { get; init; }

    public bool IsEmpty { get; private set; }

    public void Initialize(IGameResources gameResources, int[]? initialHeroes, int[]? heroesLosses, int[]? initialUnits, int[]? unitLosses)
    {
        ContentRoot.DestroyChildren();
        var kinds = Count(initialHeroes) + Count(initialUnits);
        IsEmpty = kinds == 0;
        // Not every server tells who fought.
        NobodyText.IsVisible = IsEmpty && initialUnits != null;
        for (var hero = HeroTypeId.Undefined + 1; (int)hero < (initialHeroes?.Length ?? 0); hero++)
        {
            if (initialHeroes.At((int)hero) > 0)
                UnitBlueprint(kinds).Initialize(gameResources.GetHead(hero, !IsLeft), heroesLosses.At((int)hero), initialHeroes.At((int)hero));
        }
        for (var unit = UnitTypeId.Undefined + 1; (int)unit < (initialUnits?.Length ?? 0); unit++)
        {
            if (initialUnits.At((int)unit) > 0)
                UnitBlueprint(kinds).Initialize(gameResources.GetHead(unit, !IsLeft), unitLosses.At((int)unit), initialUnits.At((int)unit));
        }

        static int Count(int[]? initial) => initial?.Skip(1).Count(count => count > 0) ?? 0;
    }

    public void EnableGlow(bool isEnabled) => Glow.Active = isEnabled;

    protected override void OnCreated() => CaptionText.Text = "game.losses".Localized().ToUpper(System.Globalization.CultureInfo.CurrentCulture);
}

/// <summary>One kind: how many of them fell.</summary>
public sealed class BattleResultUnitBehaviour : Component
{
    public required Polygon UnitImage { get; init; }
    public required Label UnitNumber { get; init; }
    public required Picture SkullImage { get; init; }

    public void Initialize(Sprite unitImage, int lostNumber, int initialNumber)
    {
        var isWipedOut = lostNumber == initialNumber;
        UnitImage.Sprite = unitImage;
        UnitImage.IsGrey = isWipedOut;
        UnitNumber.Write($"{lostNumber}/{initialNumber}");
        UnitNumber.Color = isWipedOut ? Theme.Bad : Theme.White;
        SkullImage.IsVisible = isWipedOut;
    }
}
