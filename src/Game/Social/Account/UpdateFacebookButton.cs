using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The coins beside a button that logs in: they go for good with the first login.</summary>
public sealed class UpdateFacebookButton : Component
{
    /// <summary>In these windows the button's text makes room for the coins.</summary>
    private static readonly string[] Windows = ["EpisodeScreen", "LevelFail", "LevelComplete", "BoostScreen", "FacebookLogin"];

    /// <summary>0: the text beside it goes to the middle once there is room.</summary>
    public int Type;

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        if (Settings.GetInt(DataBaseManager.GiftTakenKey) == 1 || HasLeftMail) UpdateButton();
    }

    /// <summary>Whoever comes with a new face then is somebody else, and begins without them.</summary>
    private static bool HasLeftMail => DataBaseManager.IsOfMailAccount && UserProfile.UserEmailId == DataBaseManager.None;

    protected override void OnDisable() => FacebookManager.OnLoginCompleted -= OnLoginCompleted;

    private void OnLoginCompleted(bool isDone)
    {
        if (isDone) UpdateButton();
    }

    public void UpdateButton()
    {
        if (Type == 0 && Windows.Contains(StackManager.instance.PeekScreenName()) && Object.Parent!.Find("Text") is { } text) text.AnchoredPosition = text.AnchoredPosition with { X = 0 };
        Object.SetActive(false);
    }
}
