using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers advertising clips for powers to players who are stuck and have few coins: the button of a power of which they
/// have none left gets a badge, and a tap on it opens a clip. The first time, <see cref="PowerClipHelp"/> explains the
/// badges.
/// </summary>
internal sealed class PowerClipBadges(LevelScreen screen)
{
    private Routine? waiting;

    /// <summary>The window that explains the badges.</summary>
    internal PowerClipHelp Help => field ??= new PowerClipHelp(screen, this);

    /// <summary>Powers of use on this board of which the player has none left.</summary>
    internal List<int> EmptyPowers => screen.ClipButtons.UsefulPowers.FindAll(id => OwnedPowers.CountOf(id) < 1);

    /// <summary>Waits until the player has a free hand: the level may still be opening, or a lesson running.</summary>
    internal void OfferWhenFree() => waiting = screen.StartRoutine(WaitAndOffer());

    internal void Withdraw() => waiting?.Stop();

    private IEnumerator<Wait> WaitAndOffer()
    {
        while (!screen.CanPlayerAct)
            yield return Wait.Frame;
        OfferIfNeeded();
        // The button of the help lies over the board, where the player may just be making a move.
        if (Help.IsOpen)
            InputController.Instance.IgnoreStrayTaps();
    }

    /// <summary>
    /// Shows the badges to players who need them. The first time, only the window that explains them opens.
    /// </summary>
    internal void OfferIfNeeded()
    {
        var isNewestLevel = UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;
        if (!isNewestLevel || !AdMobController.Instance.IsClipAvailable() || !IsStuck || !IsShortOfPowers)
            return;
        if (PowerClipHelp.WasShown)
            ShowBadges();
        else
            Help.Open();
    }

    internal void ShowBadges()
    {
        foreach (var id in EmptyPowers)
            screen.PowerBar.ShowCount(id, isFromClip: true);
    }

    /// <summary>The player has lost the level often, and has few coins to buy powers.</summary>
    private static bool IsStuck
    {
        get
        {
            var remote = FirebaseController.Instance.Config;
            var record = LevelRecords.Find(UserProfile.CurrentLevel);
            var lostTries = record is { LevelScore: 0 } ? record.LevelRetry : 0;
            return lostTries >= remote.RetriesForPowerClip && Wallet.Balance <= remote.MostCoinsForPowerClip;
        }
    }

    /// <summary>The player has few powers, and of one of them none at all.</summary>
    private bool IsShortOfPowers
    {
        get
        {
            var mostPowers = FirebaseController.Instance.Config.MostPowersForPowerClip;
            return screen.ClipButtons.UsefulPowers.Sum(OwnedPowers.CountOf) <= mostPowers && EmptyPowers.Count > 0;
        }
    }
}
