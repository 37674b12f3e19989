using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens;

/// <summary>A user's face and name, and a button that leads to more about him.</summary>
public sealed class UserInfoBehaviour : Component
{
    private IGameResources _gameResources = null!;
    private bool _isBandits;
    private string _name = "";

    public event Action<IUserInfo>? InfoClicked;

    public required Picture Avatar { get; init; }
    public required Label Name { get; init; }
    public required Button Info { get; init; }

    /// <summary>None when nobody knows him.</summary>
    public IUserInfo? Model { get; private set; }

    public bool Enabled
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    /// <param name="name">Of somebody who has left the world, where it was written down.</param>
    public void Initialize(IGameResources gameResources, IUserInfo? user, bool isBandits, string name = "") =>
        (_gameResources, Model, _isBandits, _name) = (gameResources, user, isBandits, name);

    public void UpdateView()
    {
        // Whose face is forgotten doesn't get somebody else's.
        Avatar.Sprite = _isBandits
            ? _gameResources.BanditsAvatar
            : Model == null ? Sprites.BuiltIn["players"] : _gameResources.UserAvatars.PictureOf(Model.AvatarId);
        Name.Text = _isBandits ? "users.bandits".Localized() : Model == null && _name.Length > 0 ? _name : MessageHelpers.GetLocalizedUserName(Model);
        Info.IsVisible = Model != null;
    }

    protected override void OnCreated() => Info.Clicked += () =>
    {
        if (Model != null) Stage.Log.Raise(InfoClicked, Model, nameof(InfoClicked));
    };
}
