using Pelloria.Platform;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Base of tests in which one player, Ann, goes from her laptop to her desktop computer and back.</summary>
public abstract class TwoDevicesTest : DevicesTest
{
    protected const int Hour = 3600,
        Day = 24 * Hour;

    /// <summary>The weekly tournament for blasts has just begun.</summary>
    protected static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc);

    protected Person Ann { get; set; } = NewPerson("Ann");

    protected override bool TakesCloudTables => false;

    protected static ITables Tables => Online.Current.Services.Tables;

    protected static BlastTournamentController Blasts => BlastTournamentController.Instance;

    protected static void SaveRow(string table, Row row) => Tables.Save(table, row).Wait();

    /// <summary>Ann plays there, and all that the cloud knows has come.</summary>
    protected void Go(string device, bool logsIn = true)
    {
        Play(device);
        Online.Switches.ForcedLogin = Ann;
        if (logsIn)
            FacebookManager.Instance.Login();
        Stage.Run(4);
        Sync();
        Stage.Run(1);
    }

    /// <summary>
    /// Ann has played on her laptop until this level. From 60 on there are tournaments of the leagues.
    /// </summary>
    protected void BeginOnLaptop(int level = 60)
    {
        Time.SetDeviceTime(Monday);
        Go("laptop");
        WinUntil(level);
    }

    protected void WinUntil(int level)
    {
        while (UserProfile.LastUnlockedLevel < level)
            Win(score: 300, stars: 3);
        Sync();
    }

    /// <summary>
    /// Wins a level that brings points in the tournament for blasts, and a place if there is none yet.
    /// </summary>
    protected void WinPoints(int points)
    {
        EventCredits.OnLevelWon(WonLevels.Of(60, blasts: points));
        Stage.Run(1);
    }

    /// <summary>A guest logs in as Ann.</summary>
    protected void LogInAsAnn()
    {
        Online.Switches.ForcedLogin = Ann;
        FacebookManager.Instance.Login();
        Stage.Run(4);
    }

    /// <summary>A player's place in the tournament for blasts, as the cloud knows it; null if there is none.</summary>
    protected static Row? PlaceOf(string player, int tournament) =>
        Tables.Load("PL_Tournamentslot", PlaceKey(player, tournament)).Result;

    protected static Row PlaceKey(string player, int tournament) =>
        new() { ["Unique_Id"] = player, ["Tournament_Id"] = $"{tournament}" };
}
