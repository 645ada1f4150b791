using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window after an advertising clip that was watched for a boost: it grants the boost and shows which one it is.
/// However the window is closed, the level begins then.
/// </summary>
public sealed class BoostVideoReward : Component
{
    private const float GrantDelay = 0.1f,
        CloseDelay = 0.15f;

    /// <summary>
    /// The window before the level, in which the clip was asked for. It has the boosts and can start the level.
    /// </summary>
    private BoostScreen? owner;

    /// <summary>
    /// Closing is heard twice, from the button and from the window that goes. The level must begin once.
    /// </summary>
    private bool hasStarted;

    /// <summary>Has a hidden picture for each boost that a clip can bring: "img-power-" and its number.</summary>
    public SceneObject? Container;

    public TextView? DescriptionText;

    /// <returns>False if this edition of the game has no such window.</returns>
    internal static bool TryOpen(BoostScreen owner)
    {
        var window = Templates.Exists("UIScreeens/" + nameof(BoostVideoReward))
            ? ScreenStack.Instance.OpenScreen(nameof(BoostVideoReward))
            : null;
        if (window == null || window.Get<BoostVideoReward>() is not { } reward)
            return false;
        reward.owner = owner;
        return true;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("boost_freepower");
        CallLater(nameof(GrantBoost), GrantDelay);
    }

    protected override void OnDisable()
    {
        // Closed before the boost was granted: it is the player's all the same.
        if (IsCallPending(nameof(GrantBoost)))
            GrantBoost();
        StartLevel();
    }

    public void GrantBoost()
    {
        if (owner != null)
            ShowBoost(owner.GrantFreeBoost());
    }

    private void ShowBoost(int boost)
    {
        var isTimed = LevelPreview.Read() is { IsTimed: true };
        ShowPicture(boost, isTimed);
        var name = LocaleManager.Instance.GetText(NameOfBoost(boost, isTimed));
        if (DescriptionText != null)
            DescriptionText.SetFormattedTextById("txtWatchVideo2", name);
    }

    private void ShowPicture(int boost, bool isTimed)
    {
        if (Container == null || Container.Find($"img-power-{boost}") is not { } picture)
            return;
        picture.SetActive(true);
        if (boost == PowerIds.PlusThreeMoves)
            picture.Require<ImageView>().Sprite = BoostsForLevel.PictureOfMoves(isTimed);
    }

    public void OnOkButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnClose()
    {
        ScreenStack.Instance.Close(Object);
        StartLevel();
    }

    private void StartLevel()
    {
        if (hasStarted || owner == null)
            return;
        hasStarted = true;
        owner.StartLevel();
    }

    /// <returns>The id of the text that names the boost.</returns>
    private static string NameOfBoost(int boost, bool isTimed) =>
        boost switch
        {
            PowerIds.ColourBomb => "txt_boost7",
            PowerIds.PlusThreeMoves => isTimed ? "txt_boost8Seconds" : "txt_boost8",
            // The rocket. A clip brings it only in levels against a boss.
            _ => "txt_boost9",
        };
}
