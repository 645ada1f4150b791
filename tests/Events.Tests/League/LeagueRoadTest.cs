using Pelloria.Engine;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Base of tests that meet the leagues as a player does, on the map. Each week has a tournament for blasts and then one
/// for stars. Won levels get the player in, and a good place at the end lifts them into the next league.
/// </summary>
public abstract class LeagueRoadTest : LeaguePlayTest
{
    /// <summary>
    /// A tournament lasts about 76 hours. This is later than that, in seconds after the first one has begun.
    /// </summary>
    protected const int AfterTheEnd = 80 * Hour;

    /// <summary>Coins among the prizes of the player's place in the tournament for blasts.</summary>
    protected static int CoinPrize => Blasts.Prizes.Single(one => one.Kind == GameRewardType.Coin).Amount;

    /// <summary>The player reads about the leagues, and is asked to get into the tournament for blasts.</summary>
    protected void ReadAnnouncement()
    {
        WaitForWindow(IntroWindow);
        Tap("btn-ok");
        WaitForWindow(BlastEntryWindow);
        Tap("btn-ok");
    }

    /// <summary>Ann, of the silver league, gets a place in the tournament for blasts, or for stars.</summary>
    /// <param name="points">What she has won so far.</param>
    /// <param name="isStar">She plays for stars.</param>
    protected void Join(int points, bool isStar = false)
    {
        OfferEntry(isStar ? StarDay : 0, NewcomerWindows.IntroKey, NewcomerWindows.WelcomeKey, LeagueEntryGift.Key);
        LeagueManager.Instance.PlayerLeague.MoveTo(LeagueType.Silver);
        LeagueInCloud.Send(LeagueType.Silver);
        PlayerName.SetFromCloud("Ann");
        LeagueManager.Instance.Entry.Points.Add(points);
        Until(() => LeagueTournaments.Current is { IsRunning: true });
        Stage.Run(1);
    }

    /// <summary>Closes all windows that the map opens by itself, until it has nothing left, and returns them.</summary>
    protected List<string> CloseWindows()
    {
        List<string> seen = [];
        for (var quiet = 0f; quiet < 8; quiet += 0.5f)
        {
            Stage.Run(0.5f);
            if (Top == ScreenNames.Map)
                continue;
            quiet = 0;
            if (seen.LastOrDefault() != Top)
                seen.Add(Top);
            if (InputController.IsInputEnabled)
                ScreenStack.Instance.RequestCloseTop();
        }

        return seen;
    }

    /// <summary>The player goes to the map of the tournament over five levels of its own.</summary>
    protected void WaitForMapOfFiveLevels()
    {
        Until(() =>
            Top == ScreenNames.Map && UserProfile.PlayedEventName.Length > 0 && !MapController.Instance!.IsReturning
        );
        Stage.Run(2);
    }
}
