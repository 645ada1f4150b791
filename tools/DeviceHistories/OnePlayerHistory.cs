using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// One player uses two devices in turns, while the network fails, the game is killed and the cloud loses data. In the
/// end both devices must hold the same, with all that was won and bought.
/// </summary>
public sealed partial class OnePlayerHistory : RandomHistory
{
    private const int Sessions = 9,
        MostStepsOfSession = 5;

    /// <summary>In frames, as all pauses here.</summary>
    private const int StartTime = 40,
        LoginTime = 30,
        SyncTime = 40;

    private static readonly string[] DeviceNames = ["a", "b"];

    private static readonly Person Ann = new("700000000000001", "Ann", "neighbour-1");

    /// <summary>
    /// Chooses what happens in leagues; null in a history without them. As it takes no numbers from
    /// <see cref="RandomHistory.Chance"/>, all else happens as in the history without leagues.
    /// </summary>
    private readonly Random? leagueChance;

    /// <summary>
    /// All that must not get lost. At the end, <see cref="Play"/> compares it with what both devices show.
    /// </summary>
    private readonly ExpectedProgress expectedAtEnd = new();

    /// <summary>The game that is open; null between two sessions.</summary>
    private Stage? stage;

    /// <param name="seed">The same seed gives the same history.</param>
    /// <param name="hasLeagues">The player also rises in the leagues, and takes part in tournaments.</param>
    public OnePlayerHistory(int seed, bool hasLeagues = false)
        : base(seed) => leagueChance = hasLeagues ? new Random(seed) : null;

    public override IReadOnlyList<string> Play()
    {
        for (var session = 0; session < Sessions; session++)
        {
            PlaySession();
            if (Chance.Next(6) == 0)
                BackUpOrRestoreWorld();
        }

        var ends = SyncAllDevices();
        var tournaments = ReadTournaments();
        CloseAllGames();
        return expectedAtEnd.FindFaults(ends["a"], ends["b"], tournaments);
    }

    private void PlaySession()
    {
        Open(DeviceNames[Chance.Next(2)]);
        for (var stepsLeft = Chance.Next(1, MostStepsOfSession + 1); stepsLeft > 0; stepsLeft--)
        {
            DoSomething();
            if (leagueChance?.Next(3) == 0)
                Compete(leagueChance);
        }
    }

    /// <summary>The first round brings all progress to the cloud, and the others bring it to both devices.</summary>
    private Dictionary<string, DeviceState> SyncAllDevices()
    {
        const int rounds = 3;
        var states = new Dictionary<string, DeviceState>();
        for (var round = 0; round < rounds; round++)
            foreach (var name in DeviceNames)
            {
                Open(name);
                if (!FacebookManager.Instance.IsLoggedIn())
                    LogIn();
                Sync();
                states[name] = DeviceState.Read();
                Story.Add($"{name} at the end: {states[name]}");
            }

        return states;
    }

    private void DoSomething()
    {
        switch (Chance.Next(14))
        {
            case 0 or 1 or 2:
                Win(UserProfile.LastUnlockedLevel);
                break;
            case 3:
                Win(Chance.Next(1, UserProfile.LastUnlockedLevel + 1));
                break;
            case 4:
                ReceiveCoins(CoinSource.Free);
                break;
            case 5 or 6:
                ReceiveCoins(CoinSource.Purchased);
                break;
            case 7 or 8 when Wallet.Balance > 0:
                SpendCoins(Chance.Next(1, Wallet.Balance + 1));
                break;
            case 9:
                LogIn();
                break;
            case 10:
                LoseOrFindNetwork();
                break;
            case 11:
                DisturbNetwork();
                break;
            case 12:
                KillGame();
                break;
            default:
                Sync();
                break;
        }
    }

    // ---- The game ----

    private void Open(string name)
    {
        CloseAllGames();
        Device = name;
        Story.Add($"-- device {name}");
        stage = new Stage(
            StageOptions.Test with
            {
                Seed = Chance.Next(),
                DataFolder = DeviceFolder,
                Clock = new SteppedClock(NextStart),
            }
        );
        Online.Current.WorldFile = WorldFile;
        new SceneObject("UserProfile").Add<UserProfile>();
        RunFrames(StartTime);
        // The game may have been closed in the middle of a login. It goes on with that when it starts.
        if (FacebookManager.Instance.IsLoggedIn())
            FacebookManager.Instance.LatestLogin.ContinueAs(Online.Current.Services.Friends.Me!);
        RunFrames(LoginTime);
    }

    /// <summary>There is at most one.</summary>
    protected override void CloseAllGames()
    {
        if (stage is null)
            return;
        NextStart = stage.DeviceClock.UtcNow.AddHours(1);
        stage.Dispose();
        stage = null;
    }

    private void RunFrames(int count)
    {
        for (var frame = 0; frame < count; frame++)
            stage!.Step();
    }

    // ---- What the player does ----

    private void Win(int level)
    {
        var record = new LevelRecord
        {
            LevelNo = level,
            LevelScore = Chance.Next(100, 900),
            LevelStar = Chance.Next(1, 4),
        };
        expectedAtEnd.Won(level, record.LevelScore, record.LevelStar);
        Story.Add($"wins level {level}: {record.LevelScore} points, {record.LevelStar} stars");
        LevelRecords.Update(record);
        LevelUnlocking.AdvanceNewest(level, eventName: "");
        if (LevelRecords.Find(level) is { } known)
            LevelUpload.Update(known);
        RunFrames(Chance.Next(3));
    }

    private void ReceiveCoins(CoinSource source)
    {
        var coins = Chance.Next(1, 100);
        if (source == CoinSource.Purchased)
            expectedAtEnd.Bought(coins);
        else
            expectedAtEnd.ReceivedFree(coins);
        Story.Add($"gets {coins} coins, {source}");
        Wallet.Add(coins, source);
        RunFrames(Chance.Next(3));
    }

    private void SpendCoins(int coins)
    {
        expectedAtEnd.Spent(coins);
        Story.Add($"spends {coins} coins");
        Wallet.Spend(coins, updatesCloud: Chance.Next(2) == 0);
        RunFrames(Chance.Next(3));
    }

    private void LogIn()
    {
        Story.Add("logs in");
        Online.Switches.ForcedLogin = Ann;
        FacebookManager.Instance.Login();
        RunFrames(Chance.Next(60));
    }

    private void Sync()
    {
        ProfileSync.Begin();
        RunFrames(SyncTime);
        Story.Add($"looks into the cloud: {DeviceState.Read()}");
    }
}
