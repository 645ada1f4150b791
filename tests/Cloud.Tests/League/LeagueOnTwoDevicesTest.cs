using Pelloria.Engine;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Base of tests in which one player takes part in tournaments of the leagues on two devices.</summary>
public abstract class LeagueOnTwoDevicesTest : TwoDevicesTest
{
    /// <summary>Seconds after the beginning of a tournament. It lasts 76 hours.</summary>
    protected const int AfterTheEnd = 90 * Hour;

    /// <summary>Points that are enough for a place in a tournament, and those that no rival wins.</summary>
    protected const int EnoughToGetIn = 30,
        EnoughToLead = 5000;

    protected static LeagueType League => LeagueManager.Instance.League;

    /// <summary>Ann has a place in the tournament on her laptop, and nobody will catch up with her.</summary>
    protected void TakeTheLead()
    {
        BeginOnLaptop();
        WinPoints(EnoughToGetIn);
        Blasts.AddScore(EnoughToLead);
    }

    /// <summary>Her laptop shows the prize of the first place.</summary>
    protected void WinTournament()
    {
        TakeTheLead();
        Time.Advance(AfterTheEnd);
        Go("laptop");
    }

    protected void ClaimPrize()
    {
        Blasts.ClaimPrize(_ => { });
        Stage.Run(1);
    }

    /// <summary>What a window does once the prize is taken: the league of the player changes.</summary>
    protected void ApplyResult()
    {
        LeagueResult.Apply();
        Stage.Run(1);
    }

    protected void SendLeague(LeagueType league)
    {
        LeagueInCloud.Send(league);
        Stage.Run(1);
    }
}
