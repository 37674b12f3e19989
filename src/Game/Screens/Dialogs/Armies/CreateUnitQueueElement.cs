using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Soldiers of one kind who are trained one after another, in one order or several.</summary>
public sealed class CreateUnitQueueElement : TavroScenelet
{
    private const float Waiting = 0.5f;

    private readonly List<UnitSpawn> _unitSpawns = new(16);
    private IGameResources? _resources;
    private int _count;

    public required Picture PreviewImage { get; init; }
    public required Button CancelButton { get; init; }
    public required Label CountText { get; init; }

    /// <summary>Gives up an order.</summary>
    public required Action<UnitSpawn> OnCancel { get; init; }

    public void Reset(UnitTypeId unitType, GameInfo gameInfo)
    {
        Host.Active = true;
        _unitSpawns.Clear();
        _count = 0;
        PreviewImage.Sprite = (_resources ??= RequireDependency<IGameResources>()).GetUnitIcon(unitType, gameInfo.Player.Realm.GetUnitTypeLevel(unitType));
        // When the last of one kind are sent home, others come under the mouse.
        CancelButton.Subject = PreviewImage.Sprite;
    }

    /// <param name="isActive">They are being trained now.</param>
    public void AddUnitSpawn(UnitSpawn spawn, bool isInteractable, bool isActive)
    {
        _unitSpawns.Add(spawn);
        _count += spawn.Count;
        // Whom the server doesn't know yet it can't send home.
        var isKnown = _unitSpawns[0].IsInitialized;
        CancelButton.IsInteractable = isInteractable && isKnown && (!isActive || spawn.Status == TaskStatusId.InProgress);
        PreviewImage.Color = isKnown ? Theme.White : Theme.White.WithAlpha(Waiting);
    }

    /// <summary>After all have been added: a text that is written twice is a new one in each frame.</summary>
    public void ShowCount(bool isActive)
    {
        CountText.Write(_count);
        CountText.IsVisible = _count > (isActive ? 1 : 0);
    }

    protected override void OnCreated()
    {
        CancelButton.IsCostly = true;
        CancelButton.Clicked += () =>
        {
            if (_unitSpawns.Count == 0) return;
            OnCancel(_unitSpawns[0]);
            _unitSpawns.RemoveAt(0);
        };
    }
}
