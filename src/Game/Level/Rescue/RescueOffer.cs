using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers the player to play on after a loss. Each offer gets one answer: the player takes it, and the level goes on,
/// or refuses it, and the level is lost for good.
/// </summary>
internal sealed class RescueOffer(LevelScreen screen)
{
    /// <summary>Settings key: 1 if no clip is offered after a loss.</summary>
    internal const string NoClipKey = "watchvideo_gameplay_rescue_pp";

    /// <summary>The player has taken or declined the latest offer.</summary>
    internal bool IsAnswered { get; private set; }

    /// <summary>Gives the player the moves with which the level goes on.</summary>
    internal RescueMoves Moves { get; } = new(screen);

    internal void Open()
    {
        const string windowWithClip = "RescueScreen-Ad";
        screen.ClipButtons.Moves.Hide();
        var isFirstRescue = LevelController.Instance == null || LevelController.Instance.RescueCount == 0;
        var offersClip =
            AdMobController.Instance.IsClipAvailable()
            && isFirstRescue
            && Settings.GetInt(NoClipKey) == 0
            && Templates.Exists("UIScreeens/" + windowWithClip);
        ScreenStack.Instance.OpenScreen(offersClip ? windowWithClip : ScreenNames.RescueScreen);
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnLevelLost();
    }

    /// <summary>The window of an offer has opened, and waits for the player's answer.</summary>
    internal void Reset() => IsAnswered = false;

    // ---- The two answers ----

    /// <summary>
    /// Called when the window of an offer closes, unless the player will come back to it. If the offer was taken, that
    /// changes nothing.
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

    /// <param name="window">The window of the offer, which closes; null if the wheel has replaced it.</param>
    internal void Accept(RescuePayment payment, SceneObject? window)
    {
        if (IsAnswered)
            return;
        IsAnswered = true;
        ReportRescue();
        var board = Board.Instance!;
        board.Cascade.End();
        GiveMoves(payment);
        board.Outcome.ResumeAfterLoss();
        LevelController.Instance!.ContinueAfterRescue();
        ScreenStack.Instance.Close(window);
        RestoreScreen();
    }

    private static void ReportRescue()
    {
        Settings.Increment(LevelController.RescuesKey);
        if (UserProfile.PlayedEventName.Length == 0)
            NewestLevelCounts.AddRescue();
        if (LevelScreen.IsOrdinaryLevel)
            Analytics.Instance.LogRescue(UserProfile.CurrentLevel);
    }

    /// <summary>Gives the player what the level goes on with. The wheel gives its prize itself.</summary>
    private void GiveMoves(RescuePayment payment)
    {
        if (payment == RescuePayment.Coins)
            screen.StartRoutine(Moves.Add(RescueMoves.ForCoins));
        if (payment == RescuePayment.Clip)
            Moves.GiveForClip();
    }

    private void RestoreScreen()
    {
        LevelMusic.Play(screen);
        screen.RestorePanels();
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnLevelResumed();
        HintFinder.RestartHints();
    }
}
