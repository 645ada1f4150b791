using System.Text.Json;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// One random history of three players who share two devices: one has a social account, one an e-mail account, one
/// both. Who has never logged in is a guest, whose progress joins whoever logs in next. Nobody may ever play on another
/// one's road.
/// </summary>
/// <param name="seed">The same one tells the same history.</param>
/// <param name="beside"> The folder of another version, which plays some of the sessions. Older ones lose players who
/// have a name and an e-mail account, or a full disk, a damaged file or an order that comes later: there is none of
/// that then. </param>
/// <param name="without">Steps that are left out. All others stay the same.</param>
public sealed class SharedHistory(int seed, string? beside = null, params int[] without) : Devices(seed)
{
    internal const int Steps = 30;

    private const int LateAnswer = 3,
        Second = 60,
        MostDiskChanges = 14,
        FirstBombs = 2;

    private const string Copy = "c",
        PowersFile = "UserData.xml";

    private static readonly string[] Files =
    [
        PowersFile,
        "LevelData.xml",
        "PurchaseDetails.xml",
        "settings.json",
        "social.json",
    ];

    /// <summary>What is bought: the last part of its name, its coins and bombs.</summary>
    private static readonly (string Name, int Coins, int Bombs)[] Products =
    [
        ("coins1", 30, 0),
        ("coins2", 80, 0),
        ("coins3", 170, 0),
        ("startupofferbundle1", 70, 2),
    ];

    private static readonly Dictionary<string, GameContext> Contexts = [];

    private sealed class Owner(string name, bool isSocial, bool hasMail)
    {
        internal string Name => name;

        internal bool IsSocial => isSocial;

        internal bool HasMail => hasMail;

        internal bool WantsErasure { get; set; }

        /// <summary>What a guest has won and bought becomes theirs who logs in next.</summary>
        internal Owner? JoinedTo { get; set; }

        internal Owner Present => JoinedTo?.Present ?? this;
    }

    private readonly Owner[] players =
    [
        new("Ann", true, false),
        new("Ben", beside is null, true),
        new("Mia", false, true),
    ];

    /// <summary>Who has won with how many points: no two results are alike.</summary>
    private readonly Dictionary<int, (int Level, int Stars, Owner By)> wins = [];

    /// <summary>
    /// Who has paid which order: its coins must have arrived once at the end, and its bombs on the devices where it
    /// stands.
    /// </summary>
    private readonly Dictionary<
        string,
        ((string Name, int Coins, int Bombs) Product, Owner By, List<string> Devices)
    > orders = [];

    /// <summary>Who played on each device when it was last looked at.</summary>
    private readonly Dictionary<string, Owner> present = [];

    private readonly List<string> devices = ["a", "b"];
    private readonly Dictionary<string, dynamic> open = [];
    private readonly List<string> faults = [];

    /// <summary>The game has no settings, and still has to learn who plays.</summary>
    private bool isLost;

    private dynamic Game => open[Device];

    private Owner Present => present[Device];

    public override IReadOnlyList<string> Play()
    {
        try
        {
            PlayAll();
        }
        catch (Exception e)
        {
            faults.Add($"the game fails: {e.Message}");
        }

        Close();
        return faults;
    }

    private void PlayAll()
    {
        var steps = Enumerable.Range(0, Steps).Select(_ => new Random(Chance.Next())).ToArray();
        MakeAccounts();
        Open("a");
        foreach (var (step, chance) in steps.Index().Where(one => !without.Contains(one.Index)))
        {
            Chance = chance;
            Told.Add($"{step}:");
            Do();
            Check();
            if (faults.Count > 0)
                return;
        }

        Close();
        for (var round = 0; round < 2; round++)
            foreach (var device in devices)
                foreach (var player in players)
                {
                    Open(device);
                    LogIn(player);
                    Frames(8 * Second);
                    Check();
                    // What they have paid may wait for a start with them.
                    Close();
                    Open(device);
                    Frames(5 * Second);
                    if (round > 0)
                        CheckAll(player);
                    Close();
                    if (faults.Count > 0)
                        return;
                }

        CheckErasures();
    }

    /// <summary>On a device of their own.</summary>
    private void MakeAccounts()
    {
        Open("mail");
        Game.SignUp("Mia", Chance.Next(2) == 0);
        if (Chance.Next(2) == 0)
            LogIn(players[2]);
        Close();
        Open("both");
        var (isSocial, isMailFirst) = (players[1].IsSocial, Chance.Next(2) == 0);
        if (isSocial && !isMailFirst)
            LogIn(players[1], true);
        Game.SignUp("Ben", false);
        LogIn(players[1], false);
        if (isSocial && isMailFirst)
            LogIn(players[1], true);
        Frames(5 * Second);
        Close();
    }

    /// <summary>Whoever asked for it is gone, and all others are still there.</summary>
    private void CheckErasures()
    {
        Now = Now.AddDays(9);
        Told.Add("-- 9 days later");
        Open("later");
        foreach (var player in players.Where(one => !one.WantsErasure))
        {
            LogIn(player);
            Frames(8 * Second);
            CheckAll(player);
        }
    }

    private void Do()
    {
        switch (Chance.Next(21))
        {
            case 0 or 1 or 2:
                Win();
                break;
            case 3 or 4 or 5:
                LogIn(players[Chance.Next(players.Length)]);
                break;
            case 6:
                LogOut();
                break;
            case 7:
                var (count, isSilent, delay, which) = (
                    Chance.Next(4),
                    Chance.Next(2) == 0,
                    Chance.Next(2) * LateAnswer,
                    Chance.Next(2) == 0 ? "" : "look up PL_UserProfile"
                );
                Game.Fail(count, isSilent, (double)delay, which);
                Told.Add($"{count} requests fail {which}, answers take {delay} s");
                break;
            case 8:
                AskForErasure();
                break;
            case 9 or 10:
                Buy();
                break;
            case 11 or 12:
                BeKilled();
                break;
            case 13:
                LoseSettings();
                break;
            case 14 when beside is null:
                FillDisk();
                break;
            case 15 when beside is null:
                DamageFile();
                break;
            case 16:
                CopyDevice();
                break;
            default:
                // The one before may stay open.
                if (Chance.Next(3) > 0)
                    Close();
                Open(devices[Chance.Next(devices.Count)]);
                break;
        }
    }

    // ---- What players do ----

    private void Win()
    {
        var (by, stars) = (Present, Chance.Next(1, 4));
        int score;
        do score = Chance.Next(100, 100_000);
        while (wins.ContainsKey(score));
        int level = Game.Win(score, stars);
        wins[score] = (level, stars, by);
        Told.Add($"{by.Name} wins level {level} with {score} points");
        Frames(Chance.Next(Second));
    }

    private void Buy()
    {
        if (!Game.HasId)
            return;
        var (product, isLater) = (Products[Chance.Next(Products.Length)].Name, beside is null && Chance.Next(4) == 0);
        Told.Add($"{Present.Name} pays {product}{(isLater ? ", which comes later" : "")}");
        var by = Present;
        Game.Buy(product, isLater);
        Frames(1);
        NoteOrders(by);
        Frames(Chance.Next(Second));
    }

    /// <summary>Each order stands in the store's list as soon as it is paid.</summary>
    private void NoteOrders(Owner by)
    {
        foreach (var order in Orders)
            orders.TryAdd(
                order.Id,
                (Array.Find(Products, one => one.Name == order.Product.Split('.')[^1]), by, [Device])
            );
    }

    private StoreOrder[] Orders =>
        Path.Combine(DeviceFolder, PurchaseLedger.FileName) is var list && File.Exists(list)
            ? JsonSerializer.Deserialize<StoreOrder[]>(File.ReadAllText(list))!
            : [];

    private void AskForErasure()
    {
        // Whoever comes with a login that is still on its way would never hear the answer.
        Frames(15 * Second);
        var player = Present;
        if (!players.Contains(player))
            return;
        var isWish = !player.WantsErasure;
        Game.AskForErasure(
            isWish,
            (Action<bool>)(
                isDone =>
                {
                    if (isDone)
                        player.WantsErasure = isWish;
                    Told.Add(
                        $"{player.Name} {(isWish ? "wants" : "does not want")} to be erased: {(isDone ? "done" : "failed")}"
                    );
                }
            )
        );
        Frames(15 * Second);
    }

    private void LogIn(Owner player) => LogIn(player, player.IsSocial && (!player.HasMail || Chance.Next(2) == 0));

    private void LogIn(Owner player, bool isSocial)
    {
        Told.Add($"{player.Name} logs in {(isSocial ? "by social account" : "by e-mail")}");
        Game.LogIn(player.Name, isSocial, Chance.Next(2) == 0);
        Frames(Chance.Next(30) * Second);
    }

    private void LogOut()
    {
        Told.Add("logs out");
        Game.LogOut();
        Frames(Chance.Next(Second));
    }

    // ---- What happens to them ----

    /// <summary>The program ends at once, at any write: what it has sent may arrive, but it hears no answer.</summary>
    private void BeKilled()
    {
        var (kept, by) = (PathOf("killed"), Present);
        Game.KillAt(Chance.Next(1, MostDiskChanges), Chance.Next(3) == 0, kept);
        try
        {
            PayOrChangePlayer();
            Game.LiveOn();
        }
        catch (OperationCanceledException)
        {
            Told.Add("is killed");
            CloseGame(Device);
            Directory.Delete(DeviceFolder, true);
            Directory.Move(kept, DeviceFolder);
            NoteOrders(by);
            Open(Device);
        }
    }

    /// <summary>What must be on disk wholly or not at all.</summary>
    private void PayOrChangePlayer()
    {
        switch (Chance.Next(4))
        {
            case 0:
                LogOut();
                break;
            case 1:
                Buy();
                break;
            default:
                LogIn(players[Chance.Next(players.Length)]);
                break;
        }
    }

    /// <summary>The disk is full for a while, or until the game ends.</summary>
    private void FillDisk()
    {
        Told.Add("the disk is full");
        Game.FillDisk();
        for (var count = Chance.Next(1, 4); count > 0; count--)
            PayOrChangePlayer();
        if (Chance.Next(3) > 0)
        {
            Told.Add("there is room again");
            Game.MakeRoom();
            return;
        }

        CloseGame(Device);
        OpenGame.EmptyDisk(DeviceFolder);
        Open(Device);
    }

    private void LoseSettings()
    {
        if (!Game.HasSocialLogin)
            return;
        Told.Add("the settings are lost");
        CloseGame(Device);
        foreach (var file in Directory.GetFiles(DeviceFolder, "settings.json*"))
            File.Delete(file);
        isLost = true;
        Open(Device);
        Frames(10 * Second);
        isLost = false;
    }

    /// <summary>The cloud has heard of all that was in the file; but powers are nowhere else.</summary>
    private void DamageFile()
    {
        var name = Files[Chance.Next(Files.Length)];
        var file = Path.Combine(DeviceFolder, name);
        if (!Game.Settle() || !File.Exists(file))
            return;
        CloseGame(Device);
        if (name != PowersFile && Chance.Next(2) == 0)
        {
            Told.Add($"{name} is lost");
            File.Delete(file);
            File.Delete($"{file}.bak");
        }
        else
        {
            Told.Add($"{name} is damaged");
            File.WriteAllText(file, "?");
        }

        Open(Device);
    }

    /// <summary>
    /// The player goes on with another machine, too. What the cloud had not heard of yet would come from both.
    /// </summary>
    private void CopyDevice()
    {
        if (
            devices.Contains(Copy)
            || !players.Contains(Present)
            || !Game.Settle()
            || Orders.Any(one => !one.IsFinished)
        )
            return;
        CloseGame(Device);
        Told.Add($"device {Device} is copied");
        CopyFolder(DeviceFolder, PathOf(Copy));
        devices.Add(Copy);
        present[Copy] = Present;
        foreach (var order in orders.Values.Where(one => one.Devices.Contains(Device)))
            order.Devices.Add(Copy);
        Open(Copy);
    }

    // ---- The devices ----

    private void Open(string name)
    {
        if (open.TryGetValue(Device, out var before))
            Now = ((DateTime)before.Now).AddHours(1);
        Device = name;
        if (open.TryGetValue(name, out var waiting))
        {
            Told.Add($"-- device {name}, which was open");
            waiting.GoOn(Now);
            return;
        }

        var build = beside is not null && Chance.Next(3) == 0 ? beside : AppContext.BaseDirectory;
        Told.Add($"-- device {name}{(build == beside ? " with the other version" : "")}");
        var place = $"{(devices.Contains(name) ? name : "a")} {build}";
        if (!Contexts.TryGetValue(place, out var room))
            Contexts[place] = room = new GameContext(build);
        open[name] = room.Open(DeviceFolder, WorldFile, Now, Chance.Next(), (Action<string>)Look);
    }

    private void CloseGame(string name)
    {
        if (!open.Remove(name, out var game))
            return;
        Now = ((DateTime)game.Now).AddHours(1);
        game.Dispose();
    }

    protected override void Close()
    {
        foreach (var name in open.Keys.ToArray())
            CloseGame(name);
    }

    private void Frames(int count) => Game.Frames(count);

    // ---- Who plays ----

    private void Look(string now)
    {
        var before = present.GetValueOrDefault(Device);
        if (before?.Name == now || (isLost && now == OpenGame.Guest))
            return;
        var next = Array.Find(players, one => one.Name == now) ?? new Owner(now, false, false);
        if (before is not null && !players.Contains(before))
            before.JoinedTo = next;
        Told.Add($"{next.Name} plays");
        present[Device] = next;
    }

    private void Check()
    {
        var player = Present;
        foreach (var (level, _, score) in ((int, int, int)[])Game.Levels)
            if (wins.TryGetValue(score, out var win) && win.By.Present != player)
                faults.Add($"{player.Name} has level {level} as {win.By.Present.Name} won it");
    }

    private void CheckAll(Owner player)
    {
        if (Present != player)
            faults.Add($"{Present.Name} plays, though {player.Name} has logged in");
        var levels = ((int Level, int Stars, int Score)[])Game.Levels;
        foreach (var best in wins.Where(one => one.Value.By.Present == player).GroupBy(one => one.Value.Level))
        {
            var (stars, score) = (best.Max(one => one.Value.Stars), best.Max(one => one.Key));
            var known = Array.Find(levels, one => one.Level == best.Key);
            if ((known.Stars, known.Score) != (stars, score))
                faults.Add(
                    $"{player.Name} had {stars} stars and {score} points in level {best.Key}, not {known.Stars} and {known.Score}"
                );
        }

        var paid = orders.Values.Where(one => one.By.Present == player).ToArray();
        var (coins, bombs) = (
            paid.Sum(one => one.Product.Coins),
            FirstBombs + paid.Where(one => one.Devices.Contains(Device)).Sum(one => one.Product.Bombs)
        );
        if (Game.BoughtCoins != coins)
            faults.Add($"{player.Name} has {Game.BoughtCoins} bought coins, not {coins}");
        if (Game.Bombs != bombs)
            faults.Add($"{player.Name} has {Game.Bombs} bombs, not {bombs}");
        if (Game.WantsErasure != player.WantsErasure)
            faults.Add($"{player.Name} {(player.WantsErasure ? "wants" : "does not want")} to be erased");
    }
}
