using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens;

/// <summary>A user's face and name, and a button that leads to more about him.</summary>
public sealed class UserInfoBehaviour : Component
{
    private IGameResources _gameResources = null!;
    private bool _isBandits;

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

    public void Initialize(IGameResources gameResources, IUserInfo? user, bool isBandits) =>
        (_gameResources, Model, _isBandits) = (gameResources, user, isBandits);

    public void UpdateView()
    {
        Avatar.Sprite = _isBandits ? _gameResources.BanditsAvatar : _gameResources.UserAvatars.PictureOf(Model?.AvatarId ?? 0);
        Name.Text = _isBandits ? "users.bandits".Localized() : Model?.Name ?? "users.none_name".Localized();
        Info.IsVisible = Model != null;
    }

    protected override void OnCreated() => Info.Clicked += () =>
    {
        if (Model != null) Stage.Log.Raise(InfoClicked, Model, nameof(InfoClicked));
    };
}
