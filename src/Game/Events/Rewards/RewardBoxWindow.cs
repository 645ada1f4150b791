using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A box over the screen, out of which a reward flies to where it belongs. <see cref="LevelRewardBox"/> and
/// <see cref="MapRewardBox"/> open it, send the reward, and close the window. Until then the input is shut.
/// </summary>
public sealed class RewardBoxWindow : Component, IWindow
{
    /// <summary>Seconds that the box takes to open: RewardsCommonPopup.tpl has the movement.</summary>
    private const float OpeningTime = 0.85f;

    /// <summary>Seconds in which the box shrinks, while its reward flies away.</summary>
    internal const float FlightTime = 0.4f;

    /// <summary>
    /// Has a hidden picture for moves and for each power that can fly out, named after its
    /// <see cref="GameRewardType"/>.
    /// </summary>
    public SceneObject? RewardIcons;

    /// <summary>Copied for every coin.</summary>
    public SceneObject? CoinTemplate;

    /// <summary>The box itself, with the rays behind it.</summary>
    public SceneObject? GiftAnimation;

    public string BoxSound = "";

    bool IWindow.PausesLevel => true;

    /// <summary>Some editions of the game have no such window. (Its folder is really called so.)</summary>
    internal static bool IsInEdition => Templates.Exists("UIScreeens/RewardsCommonPopup");

    public static RewardBoxWindow? Open()
    {
        var window = ScreenStack.Instance.OpenScreen("RewardsCommonPopup");
        return window == null ? null : window.Get<RewardBoxWindow>();
    }

    protected override void OnEnable() => InputController.Instance.DisableInput();

    protected override void OnDisable()
    {
        if (InputController.HasInstance)
            InputController.Instance.EnableInput();
    }

    internal Wait OpenBox()
    {
        Object.PlaySound(BoxSound);
        if (GiftAnimation != null)
            GiftAnimation.SetActive(true);
        return Wait.Seconds(OpeningTime);
    }

    /// <summary>The empty box shrinks as its reward sets out.</summary>
    internal void HideBox()
    {
        if (GiftAnimation != null)
            GiftAnimation.DoScale(0, FlightTime).SetEase(Ease.InBack);
    }

    /// <summary>
    /// After a lost level, the offer to play on takes this window off the stack, so that the level goes on below it.
    /// Only a window on the stack can be closed, so it is put back first.
    /// </summary>
    internal void Close()
    {
        // A closed window equals null. The routine that shows the reward may outlive it.
        if (this == null)
            return;
        if (!ScreenStack.Instance.OpenScreens.Contains(Object))
            ScreenStack.Instance.PushScreen(Object);
        ScreenStack.Instance.Close(Object);
    }
}
