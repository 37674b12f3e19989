/*
 * Hangs an army's plates and buttons over its figure on the map and passes on the clicks. Build
 * makes the parts and leaves the buttons hidden; OnCreated then sets the idle state and wires the
 * buttons. Count, name, task and battle state arrive through the Set methods, which end in
 * ShowPlates, the one place that decides whether number and name are seen. OnUpdateFrame moves the
 * parts after the army and checks anew whether it is covered. Mode picks the button on show, and a
 * click on it leaves with the GroupId of that moment.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>
/// Belongs to an army on the map: whose it is and how many, what it does and how long that takes, and the one thing that the selected
/// army can do about it.
/// </summary>
public sealed class GameUnitGroupFrame : TavroUiFrameBase, IUiUnitGroupFrame
{
    private const float GapOverHead = 0.1f;
    /// <summary>
    /// Lifts the attack button further above the head than the other buttons, in world units.
    /// </summary>
    private const float AttackOffset = 0.5f;

    /// <summary>From this size on an army's number needs more room.</summary>
    private const int ManyUnits = 100;

    private static readonly Vector2 CountSize = new(68, 48);

    // At the feet of the figure, to the right and towards the player.
    private static readonly Vector3 Feet = new(0.25f, 0, -0.35f);

    /// <summary>
    /// The bare height of the figure. GroupHeight has the gap added, so the two must not be mixed
    /// up when parts are placed.
    /// </summary>
    private float _headHeight;
    /// <summary>
    /// The whole seconds that stand in the label now, or -1 when it is blank. With 0 as the mark
    /// for blank, a time of 0 seconds would not be written.
    /// </summary>
    private int _shownTime = -1;
    /// <summary>
    /// With _isCounted and _isHidden this feeds ShowPlates. Whoever changes one of the three has to
    /// call it afterwards, or the plates lag behind until the next OnUpdateFrame.
    /// </summary>
    private bool _isInBattle;
    private bool _isCounted;
    private bool _isHidden;

    public required SceneObject StatusFrame { get; init; }
    public required Picture TaskIcon { get; init; }
    public required Slider ProgressSlider { get; init; }
    public required Label ProgressTimeText { get; init; }
    public required UiRect UnitCountFrame { get; init; }
    public required Label UnitCountText { get; init; }
    public required SceneObject UserIdentity { get; init; }
    public required Label NameText { get; init; }

    /// <summary>What a developer wants to know. Empty as long as nobody asks.</summary>
    public required Label DebugInformation { get; init; }

    public required Button AttackButton { get; init; }
    public required Button ShieldButton { get; init; }
    public required Button MergeButton { get; init; }
    public required Button CaptureTileButton { get; init; }
    public required Button ChoosingRealmLocationButton { get; init; }
    public required Button OpenChatButton { get; init; }

    /// <summary>Where the clicks go.</summary>
    public required GameUiController_UnitView Clicks { get; init; }

    public int GroupId { get; private set; }

    /// <summary>From the feet to a little over the head, in world units.</summary>
    public float GroupHeight { get; private set; }

    /// <summary>
    /// Swaps the visible button for that of the new mode. It relies on being the only one to show
    /// these buttons: just the old and the new one are touched, the rest are taken to be hidden
    /// already.
    /// </summary>
    public UnitGroupFrameModeId Mode
    {
        get;
        set
        {
            if (field == value) return;
            // The old button goes before the new one comes, so that two are not up together. A
            // mode without a button gives null, and then nothing is assigned.
            GetButton(field)?.IsVisible = false;
            GetButton(value)?.IsVisible = true;
            field = value;
        }
    }

    public static GameUnitGroupFrame Build(Kit ui, SceneObject layer, GameUiController_UnitView clicks)
    {
        var frame = ui.NewFrame(layer);
        var count = frame.Part(0, 0, CountSize.X, CountSize.Y);
        var plate = count.Frame("plate", 0, 0, 0, 0);
        // Only the longer side grows with the number.
        (plate.Rect.AnchorMin, plate.Rect.AnchorMax, plate.Rect.SizeDelta) = (new(0, 0.5f), new(1, 0.5f), new(0, CountSize.Y));
        plate.Rect.AnchoredPosition = Vector2.Zero;
        // The plate is only a background and must not take clicks from what lies under it.
        plate.Host.Get<Picture>()!.CatchesPointers = false;
        var countText = plate.Add(Area.LabelOf(Theme.Number.Of(26), Alignment.MiddleCenter));
        count.Hang(0.5f);
        // The pivot in the middle of the left edge makes the part grow to the right, away from the
        // figure, when a large number widens it.
        count.Rect.Pivot = new Vector2(0, 0.5f);

        var status = frame.Part(0, 0, 206, 64);
        status.Add(new Picture { Sprite = ui.Sprites["frames/plate"] });
        // A long name shrinks down to LeastFit of its normal size before LongestName limits it.
        var name = frame.Plate(0, 0);
        (name.MinFontSize, name.MaxWidth) = (name.FontSize * Theme.LeastFit, Area.LongestName);
        var debug = frame.Paragraph(Theme.Small, 0, 0, 400, align: TextAlign.Center);
        ui.In(debug).Hang();
        debug.IsVisible = false;
        var found = frame.Button(0, 0, 380, 100, ButtonStyle.Primary, 30, "capital");
        found.Text = "map_menu.found_realm".Localized();
        return frame.Add(new GameUnitGroupFrame
        {
            Clicks = clicks,
            UnitCountFrame = count.Rect,
            UnitCountText = countText,
            StatusFrame = status.Hang(-0.34f),
            TaskIcon = status.Picture(36, 32, 54),
            ProgressTimeText = status.Text(Theme.Label.In(Theme.White).Ticking, 72, 21, 124),
            ProgressSlider = status.Bar(68, 37, 124, 18),
            UserIdentity = ui.In(name).Hang(-0.27f),
            NameText = name,
            DebugInformation = debug,
            AttackButton = Action("attack", 0.33f, ButtonStyle.HexPrimary),
            ShieldButton = Action("shield"),
            MergeButton = Action("merge"),
            CaptureTileButton = Action("capture"),
            ChoosingRealmLocationButton = Hidden(found, -0.7f),
            OpenChatButton = Action("chat"),
        });

        // Whatever it hangs from, the name finds room below it.
        Button Action(string picture, float height = -0.59f, ButtonStyle? style = null) => Hidden(frame.Hex(0, 0, picture, 112, style, 0.6f), height);

        Button Hidden(Button button, float height)
        {
            ui.In(button).Hang(height);
            // Has to start hidden: the Mode setter hides a button only when its mode is left, so
            // one that was visible here would stay up beside that of the current mode.
            button.IsVisible = false;
            return button;
        }
    }

    /// <summary>The button of a mode; none where there is nothing to do.</summary>
    public Button? GetButton(UnitGroupFrameModeId mode) => mode switch
    {
        UnitGroupFrameModeId.Default => null,
        UnitGroupFrameModeId.Merge => MergeButton,
        UnitGroupFrameModeId.Attack => AttackButton,
        UnitGroupFrameModeId.CaptureTile => CaptureTileButton,
        UnitGroupFrameModeId.ChoosingRealmLocation => ChoosingRealmLocationButton,
        UnitGroupFrameModeId.UnderShieldProtection => ShieldButton,
        UnitGroupFrameModeId.Chat => OpenChatButton,
        _ => throw new ArgumentException($"{nameof(GameUnitGroupFrame)}: unknown mode '{mode}'", nameof(mode)),
    };

    /// <summary>
    /// Needed before the first placing, since the head is found from this height. A figure of 1.8
    /// gives a GroupHeight of 1.9, while the plates still hang from 1.8.
    /// </summary>
    public void SetGroupInfo(int groupId, float groupHeight)
    {
        GroupId = groupId;
        GroupHeight = groupHeight + GapOverHead;
        _headHeight = groupHeight;
    }

    public void SetUnitCount(int count)
    {
        // Zero or less means that the number isn't known. The plate then reads "??", and
        // ShowPlates takes it away altogether during a battle.
        _isCounted = count > 0;
        if (_isCounted) UnitCountText.Write(count);
        else UnitCountText.Text = "??";
        // 99 units stand in 68 x 48, 100 units in 102 x 72. The plate behind the number follows
        // the width alone, as Build fixes its height at 48.
        UnitCountFrame.SizeDelta = count < ManyUnits ? CountSize : 1.5f * CountSize;
        ShowPlates();
    }

    public void SetUnitTask(UnitTaskTypeId task)
    {
        // Tasks without a picture, idling among them, give null, and that closes the whole status
        // part. Merging looks like moving, because the army walks there either way.
        var icon = task switch
        {
            UnitTaskTypeId.Attack => "attack",
            UnitTaskTypeId.CaptureTile => "capture",
            UnitTaskTypeId.Move or UnitTaskTypeId.Merge => "move",
            _ => null,
        };
        // Must be set before ShowPlates runs, which reads it to decide whether the owner's name
        // may take this place. Clearing _shownTime along with the text matters too: if the next
        // task also began at 30 seconds, SetProgressTime would take them for shown and leave the
        // label blank.
        StatusFrame.Active = icon != null;
        if (icon != null) TaskIcon.Sprite = Sprites.BuiltIn[icon];
        // How long the next order takes is the server's business.
        else (ProgressTimeText.Text, _shownTime) = ("", -1);
        ShowPlates();
    }

    /// <summary>
    /// Values outside the range are cut off, so 1.2 fills the bar and -0.1 empties it.
    /// </summary>
    public void SetProgress(float progress) => ProgressSlider.Value = Math.Clamp(progress, 0, 1);

    public void SetProgressTime(TimeSpan timeLeft)
    {
        // Fractions are dropped: 12.9 and 12.1 seconds both give 12, so the text is formatted and
        // written once a second and not at every call.
        var seconds = (int)timeLeft.TotalSeconds;
        if (seconds == _shownTime) return;
        _shownTime = seconds;
        ProgressTimeText.Write(MessageHelpers.GetLocalizedTimeSpan(timeLeft));
    }

    public void SetUserName(string name)
    {
        // An empty name is allowed and keeps the name plate hidden.
        NameText.Text = name;
        ShowPlates();
    }

    public void SetInBattle(bool isInBattle)
    {
        _isInBattle = isInBattle;
        ShowPlates();
    }

    public void SetDebugInfo(UnitGroup group)
    {
        // An army without a task gets no second line.
        var task = group.Task is { } current ? $"\nTask: {current.Id} ({current.Type}, {current.Status})" : "";
        DebugInformation.IsVisible = true;
        DebugInformation.Text = $"Group: {group.Id} (units: {group.Count}, user: {group.UserId}){task}";
    }

    protected override void OnCreated()
    {
        // Closes the status part before the first task is known; otherwise an empty plate would
        // stand over the army.
        SetUnitTask(UnitTaskTypeId.Idle);
        Wire(AttackButton, UnitGroupFrameActionId.Attack);
        Wire(ShieldButton, UnitGroupFrameActionId.Attack);
        Wire(MergeButton, UnitGroupFrameActionId.Merge);
        Wire(CaptureTileButton, UnitGroupFrameActionId.CaptureTile);
        Wire(ChoosingRealmLocationButton, UnitGroupFrameActionId.ChoosingRealmLocation);
        Wire(OpenChatButton, UnitGroupFrameActionId.Chat);
    }

    protected override void OnUpdateFrame(SceneObject anchor)
    {
        var feet = anchor.WorldPosition;
        var head = feet + new Vector3(0, _headHeight, 0);
        // The number keeps to the feet and the other parts to the head, so they don't cover each
        // other however tall the figure is.
        SetAnchorPosition(UnitCountFrame.Host, feet + Feet);
        SetAnchorPosition(StatusFrame, head);
        SetAnchorPosition(UserIdentity, head);
        SetAnchorPosition(DebugInformation.Host, head);
        // Measured at the feet, and before ShowPlates, which needs the answer for this frame.
        _isHidden = IsCovered(feet);
        ShowPlates();
        // Just the button of the current mode is moved; the others are hidden and get their place
        // once their mode is on.
        if (GetButton(Mode) is { } button) SetAnchorPosition(button.Host, button == AttackButton ? head + new Vector3(0, AttackOffset, 0) : head);
    }

    /// <summary>
    /// GroupId is read at the click and not at the wiring, so SetGroupInfo may come after OnCreated
    /// and may change the army later.
    /// </summary>
    private void Wire(Button button, UnitGroupFrameActionId action) => button.Clicked += () =>
    {
        OnButtonClick();
        Clicks.OnGroupFrameAction(new GroupFrameEventArgs(GroupId, action));
    };

    /// <summary>
    /// What an army does is shown where its owner's name would be. Of one that a panel hides nobody asks who and how many they are.
    /// </summary>
    private void ShowPlates()
    {
        // An unknown number is worth its "??" in peace but not in battle; a known one shows in
        // both.
        UnitCountFrame.Host.Active = !_isHidden && (_isCounted || !_isInBattle);
        UserIdentity.Active = !_isHidden && !_isInBattle && NameText.Text.Length > 0 && !StatusFrame.Active;
    }
}
