/*
 * Plays random sessions on devices "a" and "b", which have folders of their own but share one
 * world file, and checks what both show afterwards. Play opens a device, lets Do choose the steps,
 * and between sessions may copy the world or put the copy back. Each step acts through the game's
 * own classes and tells the Expectation what must survive, which is compared with both devices
 * after the last rounds. One game is open at a time: Open closes the one before it, and Close
 * carries the clock on to the next.
 */
using System.Globalization;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>One random history of a player with two devices.</summary>
public sealed class History : Devices
{
    /// <summary>
    /// MostSteps is an exclusive limit, so a session has 1 to 5 steps. LateAnswer is in seconds.
    /// </summary>
    private const int Sessions = 9,
        MostSteps = 6,
        LateAnswer = 12;

    private static readonly Person Player = new("700000000000001", "Ann", "neighbour-1");

    /// <summary>Apart from the other chances, so that a history with leagues is otherwise the one without.</summary>
    private readonly Random? league;

    private readonly Expectation expected = new();

    /// <summary>
    /// Null while no game is open, which lets Close be called again without harm.
    /// </summary>
    private Stage? stage;

    /// <param name="seed">The same one tells the same history.</param>
    /// <param name="hasLeagues">The player also rises, and takes part in tournaments.</param>
    public History(int seed, bool hasLeagues = false)
        : base(seed) => league = hasLeagues ? new Random(seed) : null;

    private string Copy => PathOf("copy");

    public override IReadOnlyList<string> Play()
    {
        for (var session = 0; session < Sessions; session++)
        {
            // This and the other choices draw from Chance in a fixed order, so an added or removed
            // draw changes the rest of the history for a given seed.
            Open(Chance.Next(2) == 0 ? "a" : "b");
            for (var step = Chance.Next(1, MostSteps); step > 0; step--)
            {
                Do();
                // Without leagues the comparison with null is false and nothing is drawn; with
                // them, one step in three is followed by a league step.
                if (league?.Next(3) == 0)
                    Compete(league);
            }

            if (Chance.Next(6) == 0)
                BackUpOrRestore();
        }

        var ends = new Dictionary<string, DeviceState>();
        // One round isn't enough: "a" is opened before "b" and can't yet see what only "b" brings
        // to the cloud. Each round overwrites the states of the one before, so only the last is
        // judged.
        for (var round = 0; round < 3; round++)
            foreach (var name in (string[])["a", "b"])
            {
                Open(name);
                if (!FacebookManager.Instance.IsLoggedIn())
                    LogIn();
                Sync();
                ends[name] = DeviceState.Present;
                Told.Add($"{name} at the end: {ends[name]}");
            }

        // Has to come before Close, because it asks through the open game's services and with its
        // player id.
        var places = PlacesNow();
        Close();
        return expected.Faults(ends["a"], ends["b"], places);
    }

    private void Do()
    {
        var switches = Online.Switches;
        switch (Chance.Next(14))
        {
            case 0 or 1 or 2:
                Win(UserProfile.LastUnlockedLevel);
                break;
            case 3:
                Win(Chance.Next(1, UserProfile.LastUnlockedLevel + 1));
                break;
            case 4:
                Receive(CoinSource.Free);
                break;
            case 5 or 6:
                Receive(CoinSource.Purchased);
                break;
            // With an empty wallet the guard fails and these two numbers fall to the default, a
            // sync. The upper limit is exclusive, so the whole balance can be spent.
            case 7 or 8 when Wallet.Balance > 0:
                Spend(Chance.Next(1, Wallet.Balance + 1));
                break;
            case 9:
                LogIn();
                break;
            case 10:
                switches.IsOffline = !switches.IsOffline;
                Told.Add(switches.IsOffline ? "no network" : "network");
                break;
            case 11:
                (switches.FailuresLeft, switches.FailSilently, switches.Delay) = (
                    Chance.Next(2),
                    true,
                    Chance.Next(2) * LateAnswer
                );
                Told.Add($"{switches.FailuresLeft} requests get lost, answers take {switches.Delay} s");
                break;
            case 12:
                Kill();
                break;
            default:
                Sync();
                break;
        }
    }

    // ---- The game ----

    private void Open(string name)
    {
        // Comes first because it sets Now, from which the new game's clock starts. The data folder
        // depends on the name alone, so a device finds its earlier files again.
        Close();
        Device = name;
        Told.Add($"-- device {name}");
        stage = new Stage(
            StageOptions.Test with
            {
                Seed = Chance.Next(),
                DataFolder = DeviceFolder,
                Clock = new SteppedClock(Now),
            }
        );
        // Both devices get the same world file, which is how they meet. It is set before
        // UserProfile is added and the first frames run.
        Online.Current.WorldFile = WorldFile;
        new SceneObject("UserProfile").Add<UserProfile>();
        Frames(40);
        // A login that was cut off goes on with the start.
        if (FacebookManager.Instance.IsLoggedIn())
            FacebookManager.Instance.LatestLogin.ContinueAs(Online.Current.Services.Friends.Me!);
        Frames(30);
    }

    protected override void Close()
    {
        if (stage is null)
            return;
        // Read before the stage is disposed. The next game starts an hour after this one ended,
        // whichever device it is on: one closed at 12:05 is followed by a start at 13:05.
        Now = stage.DeviceClock.UtcNow.AddHours(1);
        stage.Dispose();
        stage = null;
    }

    /// <summary>The program ends at once: what it has sent may arrive, but it hears no answer.</summary>
    private void Kill()
    {
        Told.Add("is killed");
        PlayerFiles.Current.Flush();
        var kept = PathOf("killed");
        // The copy is taken before closing, so whatever the game still writes while it closes is
        // thrown away with the old folder. Moving the copy back also frees its name for the next
        // kill.
        CopyFolder(DeviceFolder, kept);
        Close();
        Directory.Delete(DeviceFolder, true);
        Directory.Move(kept, DeviceFolder);
        Open(Device);
    }

    private void Frames(int count)
    {
        for (; count > 0; count--)
            stage!.Step();
    }

    // ---- What a player does ----

    private void Win(int level)
    {
        // Gives 100 to 899 points and 1 to 3 stars, so a level played again may turn out worse
        // than before.
        var record = new LevelRecord
        {
            LevelNo = level,
            LevelScore = Chance.Next(100, 900),
            LevelStar = Chance.Next(1, 4),
        };
        expected.Won(level, record.LevelScore, record.LevelStar);
        Told.Add($"wins level {level}: {record.LevelScore} points, {record.LevelStar} stars");
        LevelRecords.Update(record, true, "");
        LevelUnlocking.AdvanceNewest(level, "");
        // Uploads what the device holds for the level after the update, which need not be the
        // result just won.
        if (LevelRecords.Find(level, "") is { } known)
            LevelUpload.Update(known);
        // Runs 0 to 2 frames, so the next step can begin while requests of this one are still
        // under way.
        Frames(Chance.Next(3));
    }

    private void Receive(CoinSource kind)
    {
        var coins = Chance.Next(1, 100);
        // Bought coins raise both limits of the final balance, free ones only the upper limit.
        expected.Received(coins, kind == CoinSource.Purchased);
        Told.Add($"gets {coins} coins, {kind}");
        Wallet.Add(coins, kind);
        Frames(Chance.Next(3));
    }

    private void Spend(int coins)
    {
        expected.Spent(coins);
        Told.Add($"spends {coins} coins");
        Wallet.Spend(coins, Chance.Next(2) == 0);
        Frames(Chance.Next(3));
    }

    /// <summary>What the cloud has confirmed must never be lost.</summary>
    private void Compete(Random next)
    {
        var (gateway, leagues) = (CloudGateway.Instance, LeagueManager.Instance);
        // Leagues and tournaments are noted by player id, so nothing happens before the device has
        // one.
        if (UserProfile.PlayerId.Length == 0)
            return;
        if (next.Next(3) == 0 && leagues.League < LeagueType.Ruby)
        {
            var reached = leagues.League + 1;
            Told.Add($"rises to {reached}");
            leagues.PlayerLeague.MoveTo(reached);
            // The rise is expected only once the callback runs, which may be frames later. If the
            // game ends before that, nothing is demanded.
            LeagueInCloud.Send(reached, sent: () => expected.RoseTo(reached));
            return;
        }

        var tournament = next.Next(1, 1000);
        Told.Add($"takes part in tournament {tournament}");
        var place = new LeaguePlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = tournament.ToString(CultureInfo.InvariantCulture),
            TournamentName = "Blast",
            League = leagues.League.ToString(),
            StartTime = "2026-01-05 06:00:00",
            EndTime = "2036-01-05 06:00:00",
            SlotTime = "1",
            Slot = 1,
        };
        // Any outcome other than Done leaves the place out of the expectation, even if the row did
        // arrive.
        NewLeaguePlace.Insert(place, outcome =>
        {
            if (outcome == Outcome.Done)
                expected.Joined(tournament);
        });
    }

    /// <summary>Those of the player's account.</summary>
    private static List<int> PlacesNow() =>
        [
            .. Online
                .Current.Services.Tables.Query(
                    "PL_Tournamentslot",
                    null,
                    new Row { ["Unique_Id"] = UserProfile.PlayerId }
                )
                .GetAwaiter()
                .GetResult()
                .Rows.Select(row => int.Parse(row.Text("Tournament_Id"), CultureInfo.InvariantCulture)),
        ];

    private void LogIn()
    {
        Told.Add("logs in");
        // The same person logs in on both devices, so that their progress belongs to one player.
        Online.Switches.ForcedLogin = Player;
        FacebookManager.Instance.Login();
        // With 0 to 59 frames the login may be cut off by the next step or by closing; Open then
        // continues it.
        Frames(Chance.Next(60));
    }

    private void Sync()
    {
        ProfileSync.Begin();
        Frames(40);
        Told.Add($"looks into the cloud: {DeviceState.Present}");
    }

    private void BackUpOrRestore()
    {
        // The game is closed first, so that it doesn't use the world's files while they are copied
        // or replaced.
        Close();
        if (!Directory.Exists(WorldFolder))
            return;
        // The first call makes a copy and the next one uses it up by moving it back, so copying
        // and restoring take turns.
        if (!Directory.Exists(Copy))
        {
            Told.Add("-- the world is copied");
            CopyFolder(WorldFolder, Copy);
            return;
        }

        Told.Add("-- the world is as it was when it was copied");
        // Levels and coins stay expected after the restore; only league and places are forgotten.
        expected.ForgetLeagues();
        Directory.Delete(WorldFolder, true);
        Directory.Move(Copy, WorldFolder);
    }
}

/// <summary>What a device holds.</summary>
public sealed record DeviceState(string Account, Coins Coins, int LastLevel, string Levels, LeagueType League)
{
    /// <summary>
    /// Reads the open game anew at each access, so a game must be running. Levels is one string
    /// rather than a list, so that comparing two records compares their contents. Level 3 with 2
    /// stars and 450 points becomes "3:2:450", the order in which Expectation takes it apart.
    /// </summary>
    internal static DeviceState Present =>
        new(
            UserProfile.PlayerId.Length > 4 ? UserProfile.PlayerId[^4..] : "",
            new Coins(Wallet.Balance, CoinTotal.Free.Count, CoinTotal.Purchased.Count, CoinTotal.Spent.Count),
            UserProfile.LastUnlockedLevel,
            string.Join(
                ' ',
                LevelRecords.Road.Select(one =>
                    string.Create(CultureInfo.InvariantCulture, $"{one.LevelNo}:{one.LevelStar}:{one.LevelScore}")
                )
            ),
            LeagueManager.Instance.League
        );
}
