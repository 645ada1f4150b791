using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers the player to play on after a loss, and does what follows when the offer has been taken or declined.
/// </summary>
internal sealed class RescueOffer(LevelScreen screen)
{
    /// <summary>Settings key: 1 if no clip is offered after a loss.</summary>
    internal const string NoClipKey = "watchvideo_gameplay_rescue_pp";

    /// <summary>The player has taken or declined the offer.</summary>
    internal bool IsAnswered { get; private set; }

    /// <summary>Gives the player the moves with which the level goes on.</summary>
    internal RescueMoves Moves { get; } = new(screen);

    // ---- The offer ----

    internal void Open()
    {
        const string windowWithClip = "RescueScreen-Ad";
        screen.ClipButtons.Moves.Hide();
        var isFirstRescue = LevelController.Instance == null || LevelController.Instance.RescueCount == 0;
        var offersClip =
            AdMobController.Instance.IsAdAvailable()
            && isFirstRescue
            && Settings.GetInt(NoClipKey) == 0
            && Templates.Exists("UIScreeens/" + windowWithClip);
        ScreenStack.Instance.OpenScreen(offersClip ? windowWithClip : ScreenNames.RescueScreen);
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescue();
    }

    /// <summary>The window of an offer has opened, and waits for the player's answer.</summary>
    internal void Begin() => IsAnswered = false;

    /// <summary>
    /// The window of an offer has closed. Unless the offer was taken before, the level is lost for good.
    /// </summary>
    internal void Decline()
    {
        const float lossDelay = 0.4f;
        if (IsAnswered)
            return;
        IsAnswered = true;
        screen.Loss.Lose(lossDelay);
        if (LevelScreen.IsOrdinaryLevel)
            Analytics.Instance.LogLevelFailed(UserProfile.CurrentLevel);
    }

    // ---- Playing on ----

    /// <summary>The player has taken the offer: gives the moves and goes on with the level.</summary>
    /// <param name="window">The window of the offer; null if the wheel has replaced it.</param>
    internal void Take(RescueWay way, SceneObject? window)
    {
        Settings.CountUp(LevelController.RescuesKey);
        if (UserProfile.PlayedEventName.Length == 0)
            NewestLevelCounts.AddRescue();
        var isFirstAnswer = !IsAnswered;
        IsAnswered = true;
        if (isFirstAnswer)
            GiveMoves(way);

        Board.Instance!.GoOn();
        LevelController.Instance!.GoOnAfterRescue();
        // A window that closes before its offer counts as answered declines it.
        ScreenStack.Instance.Close(window);
        LevelMusic.Play(screen);
        screen.RestorePanels();
        // Takes away a hint from before the loss. The next one comes when the player has had time to look.
        HintFinder.PauseHints();
        HintFinder.ResumeHints();
    }

    /// <summary>Gives the player what the level goes on with. The wheel gives its prize itself.</summary>
    private void GiveMoves(RescueWay way)
    {
        const float panelDelay = 0.4f;
        screen.CallLater(nameof(screen.ShowPowerPanel), panelDelay);
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescueComplete();
        if (Board.Instance != null)
            Board.Instance.Cascade.End();

        if (way == RescueWay.Coins)
            screen.StartRoutine(Moves.Add(RescueMoves.ForCoins));
        if (way == RescueWay.Clip)
            Moves.GiveForClip();
        if (LevelScreen.IsOrdinaryLevel)
            Analytics.Instance.LogRescue(UserProfile.CurrentLevel);
    }
}
