using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>
/// Base of tests that play for the leagues. Their tournaments come weekly: the one for blasts first, then the one for
/// stars.
/// </summary>
public abstract class LeaguePlayTest : WindowPlayTest
{
    /// <summary>Windows that explain the leagues, and ask the player to get into a tournament.</summary>
    protected const string IntroWindow = "League_Intro",
        BlastEntryWindow = "League_Entry_Blast",
        StarEntryWindow = "League_Entry_Star";

    /// <summary>They say that it is too late to get in.</summary>
    protected const string BlastEntryOverWindow = "League_Over_Blast",
        StarEntryOverWindow = "League_Over_Star";

    /// <summary>
    /// Whoever gets in is told in this order: the gift for that, the welcome, the question for a name, the player's
    /// league, and the list of all players.
    /// </summary>
    protected const string EntryGiftWindow = "League_EntryRewards",
        WelcomeWindow = "TournamentStartScreen",
        NameWindow = "StarTournamentSetName",
        LeagueWindow = "League_Upgrade",
        ListWindow = "Tournament";

    /// <summary>The end of a tournament: a prize, or only a place.</summary>
    protected const string PrizeWindow = "League_Winner_Rewards",
        NoPrizeWindow = "TournamentClosedScreen";

    /// <summary>Four days after the tournament for blasts has begun, the one for stars runs.</summary>
    protected const int StarDay = 4;

    /// <summary>Points that are enough for a place in a tournament, which asks for fewer than 30.</summary>
    protected const int EnoughToGetIn = 30;

    /// <summary>Points that no other player of a tournament has.</summary>
    protected const int EnoughToWin = 5000;

    protected const int Hour = 3600;

    /// <summary>When the tournament for blasts begins.</summary>
    protected static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc);

    protected SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    protected static BlastTournamentController Blasts => BlastTournamentController.Instance;

    protected static StarTournamentController Stars => StarTournamentController.Instance;

    /// <summary>How much the player has of what the leagues give for getting in.</summary>
    protected static int OwnedEntryGifts =>
        RewardGiver.PowerOf(LeagueEntryGift.Gift.Kind) is { } power
            ? OwnedPowers.CountOf(power.Id)
            : Wallet.Balance;

    /// <summary>The player (Ann, if nobody is named) is on the map, and a tournament takes new players.</summary>
    /// <param name="days">How long the one for blasts has been running.</param>
    /// <param name="seen">Settings keys of what comes once, and has come before: windows, and the gift.</param>
    protected void OfferEntry(double days = 0, params string[] seen)
    {
        (HasEvents, Player) = (true, Player.Length > 0 ? Player : "Ann");
        Time.SetDeviceTime(Monday.AddDays(days));
        OpenMap(60);
        // A window that was seen is stored so, and the gift that was given as well.
        const int isOver = 2;
        foreach (var key in seen)
            Settings.SetInt(key, isOver);
        Until(() => LeagueManager.Instance.Entry.IsOpen);
    }

    /// <summary>Closes what else the map has to tell, until this window comes.</summary>
    protected void WaitForWindow(string window)
    {
        for (var tries = 0; tries < 12 && Top != window; tries++)
        {
            TryWait(() => Top != ScreenNames.Map, 8);
            Stage.Run(1);
            if (Top != window && Top != ScreenNames.Map)
                ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
        }

        Assert.Equal(window, Top);
    }

    /// <summary>Returns the windows that the map opens by itself, and closes each of them.</summary>
    /// <param name="time">So long it waits for them.</param>
    /// <param name="look">Seconds after which a window is closed.</param>
    protected List<string> Watch(float time, float look = 1)
    {
        List<string> seen = [];
        for (var end = Stage.RealTime + time; Stage.RealTime < end;)
        {
            Stage.Step();
            if (Top == ScreenNames.Map)
                continue;
            seen.Add(Top);
            var open = Window;
            Stage.Run(look);
            // A prize stays until its box is open.
            Until(() =>
            {
                var isOpen = open != null && open.ActiveInTree;
                if (isOpen && InputController.IsInputEnabled)
                    ScreenStack.Instance.RequestCloseTop();
                return !isOpen;
            });
        }

        return seen;
    }
}
