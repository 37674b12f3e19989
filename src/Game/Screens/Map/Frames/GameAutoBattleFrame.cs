using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Hangs over a battle: who attacks whom, and how they stand. Its button leads to the battle.</summary>
public sealed class GameAutoBattleFrame : TavroUiFrame
{
    public required SceneObject MenuFrame { get; init; }
    public required Button BattleButton { get; init; }
    public required Label AttackerName { get; init; }
    public required Label DefenderName { get; init; }

    /// <summary>The attacker's part. In the middle nobody is ahead.</summary>
    public required Slider Balance { get; init; }

    public required UnitBattle UnitBattle { get; init; }

    /// <summary>The defender's cell; the frame's own anchor is the attacker's.</summary>
    public required SceneObject SecondAnchor { get; init; }

    /// <summary>Where the clicks go.</summary>
    public required GameUiController_MapView Clicks { get; init; }

    public static GameAutoBattleFrame Build(Kit ui, SceneObject layer, UnitBattle battle, SceneObject secondAnchor, GameUiController_MapView clicks)
    {
        var isOwnAttack = GameInfo.Instance?.Users.GetRelation(battle.UserId) is UserRelationTypeId.Player or UserRelationTypeId.Ally;
        var frame = ui.NewFrame(layer);
        var menu = frame.Part(0, 0, 300, 176);
        var button = menu.Hex(150, 50, "attack", 112, ButtonStyle.HexPrimary, 0.6f);
        var plate = menu.Part(0, 108, 300, 66);
        plate.Add(new Picture { Sprite = ui.Sprites["frames/plate"] });
        var style = new TextStyle(22, FontWeight.Bold, Theme.White);
        var balance = plate.Bar(16, 40, 268, 16, isOwnAttack ? Theme.OwnSide : Theme.OtherSide);
        // What the attackers don't fill belongs to the defenders.
        var others = ui.In(balance.Fill!.Parent!).Frame("bar_fill", 0, 0, 0, 0, isOwnAttack ? Theme.OtherSide : Theme.OwnSide);
        others.Rect.Fill();
        others.Host.SiblingIndex = 0;
        return frame.Add(new GameAutoBattleFrame
        {
            UnitBattle = battle,
            SecondAnchor = secondAnchor,
            Clicks = clicks,
            MenuFrame = menu.Hang(0.4f),
            BattleButton = button,
            AttackerName = plate.Text(style, 16, 21, 130),
            DefenderName = plate.Text(style, 284, 21, 130, TextAlign.Right),
            Balance = balance,
        });
    }

    protected override void OnCreated()
    {
        AttackerName.Text = MessageHelpers.GetLocalizedUserName(UnitBattle.UserId);
        DefenderName.Text = MessageHelpers.GetLocalizedUserName(UnitBattle.TargetUserId);
        BattleButton.Clicked += OnAutoBattleButtonClicked;
    }

    /// <summary>Held at the edge behind which the battle lies, it would be read as an attack on what stands there.</summary>
    protected override void OnUpdateFrame(SceneObject anchor)
    {
        var (lift, part) = UnitBattle.PreparationEnded ? (1.2f, 0.75f) : (0.2f, 0.5f);
        // The anchors lie below the ground.
        var ground = Vector3.Lerp(anchor.WorldPosition, SecondAnchor.WorldPosition, part) + new Vector3(0, TileInfo.TileHeight, 0);
        var place = ground + new Vector3(0, lift, 0);
        // The dock may hide a battle over which the sign still has room.
        MenuFrame.Active = UiManager?.Sees(ground) == true && !(IsCovered(ground) && IsCovered(place));
        SetAnchorPosition(MenuFrame, place);
        // Towers may win for a few soldiers, or for none. Only the scores tell that, but not every server keeps them.
        var (attack, defense) = (UnitBattle.State.ArmyState?.Score ?? 0, UnitBattle.State.TargetArmyState?.Score ?? 0);
        if (attack + defense == 0) (attack, defense) = (UnitBattle.UnitCount, UnitBattle.TargetUnitCount);
        Balance.Value = attack + defense > 0 ? (float)attack / (attack + defense) : 0.5f;
    }

    /// <summary>A battle that the server doesn't know yet has nothing to show.</summary>
    private void OnAutoBattleButtonClicked()
    {
        if (UnitBattle.IsInitialized) Clicks.OnAutoBattleButtonClicked(UnitBattle.Id);
    }
}
