using Pelloria.Engine;
using Pelloria.Platform;
using Pelloria.Testing;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>
/// Base of tests with several devices in one world; the game runs on one of them at a time. Where stand-ins for the
/// cloud run, its tables are used in place of the world's.
/// </summary>
public abstract class DevicesTest : ProfileTest
{
    /// <summary>Seconds after which a wish for erasure is due. It is so at the end of its day.</summary>
    protected const int UntilErasure = (ErasureRequest.DaysToChangeMind + 2) * 24 * 3600;

    private string device = "";

    protected static Row OwnRow => RowOf(UserProfile.PlayerId);

    /// <summary>
    /// False in tests with one of the makers' servers: it has to find what the game has saved, and looks only into the
    /// world.
    /// </summary>
    protected virtual bool TakesCloudTables => true;

    /// <summary>Closes the game, and starts it on the device of this name.</summary>
    protected void Play(string name)
    {
        device = name;
        var now = Time.UtcNow;
        Stage.Dispose();
        Stage = new Stage(
            StageOptions.Test with
            {
                DataFolder = Path.Combine(Folder, "devices", name),
                Clock = new SteppedClock(now),
            }
        );
        Online.Current.WorldFile = Path.Combine(Folder, "world.db");
        if (TakesCloudTables && Emulators.AreRunning)
        {
            Emulators.AwaitTables();
            Online.Current.Services.Tables = new CheckedTables(
                new DynamoTables(Emulators.Settings, Emulators.Keys, () => Online.Switches.PageSize)
            );
        }

        Start();
    }

    protected void PlayAgain() => Play(device);

    /// <summary>A whole synchronisation.</summary>
    protected void Sync()
    {
        ProfileSync.Begin();
        Stage.Run(1);
    }

    /// <summary>A social account of no other test: they may share the tables of a cloud.</summary>
    protected static Person NewPerson(string name, string picture = "neighbour-1") =>
        new($"{Random.Shared.NextInt64(1_000_000_000_000, long.MaxValue)}", name, picture);

    /// <summary>Follows the link in the latest letter to a new e-mail account.</summary>
    protected static void ConfirmAddress(string address)
    {
        var letters = Online.Current.World.Letters.All();
        var link = letters.First(letter => letter.To == address && letter.Link.Length > 0).Link;
        Assert.True(Online.Current.Services.Mail.Follow(link).Result);
    }

    /// <summary>The player wants their data erased, and the cloud hears of it.</summary>
    protected void AskForErasure()
    {
        ErasureRequestSender.Instance.RequestErasure(_ => { });
        Stage.Run(1);
    }

    protected static Row RowOf(string id) =>
        Online.Current.Services.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = id }).GetAwaiter().GetResult()!;

    protected static void Change(string id, params Change[] changes) =>
        Online
            .Current.Services.Tables.Update("PL_UserProfile", new Row { ["Unique_Id"] = id }, changes)
            .GetAwaiter()
            .GetResult();

    protected static Row? LevelOf(string id, int level) =>
        Online
            .Current.Services.Tables.Load("PL_LevelData", new Row { ["Unique_Id"] = id, ["LevelNo"] = level })
            .GetAwaiter()
            .GetResult();

    /// <summary>Wins the last open level.</summary>
    protected static void Win(int score, int stars = 1)
    {
        var level = UserProfile.LastUnlockedLevel;
        LevelRecords.Update(
            new LevelRecord
            {
                LevelNo = level,
                LevelScore = score,
                LevelStar = stars,
            }
        );
        LevelUnlocking.AdvanceNewest(level, "");
    }
}
