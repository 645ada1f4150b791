using System.Text.Json;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Three players share two devices: they log in and out, pay, and lose files, while requests fail and the game is
/// killed. Each must always find their own levels and purchases. What a guest has won goes to whoever logs in next.
/// </summary>
/// <param name="seed">The same seed gives the same history.</param>
/// <param name="otherVersion">
/// The folder of another version's build, which plays some of the sessions; null for none. Older versions lose progress
/// when a disk is full, a file is damaged or an order arrives late. So none of that happens beside another version.
/// </param>
/// <param name="skippedSteps">Numbers of steps that are left out. All others stay the same.</param>
public sealed partial class SharedDevicesHistory(int seed, string? otherVersion = null, params int[] skippedSteps)
    : SharedDevices(seed, otherVersion)
{
    internal const int StepCount = 30;

    private readonly SharingPlayer ann = new("Ann", hasSocialAccount: true);

    /// <summary>Older versions lose players who have both accounts.</summary>
    private readonly SharingPlayer ben = new("Ben", hasSocialAccount: otherVersion is null, hasMailAccount: true);

    private readonly SharingPlayer mia = new("Mia", hasMailAccount: true);

    private readonly ProgressOwners owners = new();
    private readonly List<string> faults = [];

    protected override IReadOnlyList<SharingPlayer> Players => field ??= [ann, ben, mia];

    public override IReadOnlyList<string> Play()
    {
        try
        {
            PlayUntilFault();
        }
        catch (Exception e)
        {
            faults.Add($"the game fails: {e.Message}");
        }

        CloseAllGames();
        return faults;
    }

    private void PlayUntilFault()
    {
        // Each step has chances of its own, so that they stay the same when others are left out.
        var chances = Enumerable.Range(0, StepCount).Select(_ => new Random(Chance.Next())).ToArray();
        MakeAccounts();
        Open("a");
        for (var step = 0; step < StepCount; step++)
        {
            if (skippedSteps.Contains(step))
                continue;
            Chance = chances[step];
            Story.Add($"{step}:");
            DoSomething();
            CheckLevelsOfOthers();
            if (faults.Count > 0)
                return;
        }

        CloseAllGames();
        LogInEverywhere(checksAll: false);
        if (faults.Count == 0)
            LogInEverywhere(checksAll: true);
        if (faults.Count == 0)
            CheckErasures();
    }

    /// <summary>Mia and Ben sign up on devices that nobody plays on later.</summary>
    private void MakeAccounts()
    {
        Open("mail");
        Game.SignUp(mia.Name, isSomebodyElse: Chance.Next(2) == 0);
        if (Chance.Next(2) == 0)
            LogIn(mia);
        CloseGame();

        Open("both");
        var isMailFirst = Chance.Next(2) == 0;
        if (ben.HasSocialAccount && !isMailFirst)
            LogIn(ben, isSocial: true);
        Game.SignUp(ben.Name, isSomebodyElse: false);
        LogIn(ben, isSocial: false);
        if (ben.HasSocialAccount && isMailFirst)
            LogIn(ben, isSocial: true);
        RunFrames(5 * Second);
        CloseGame();
    }

    private void DoSomething()
    {
        switch (Chance.Next(21))
        {
            case 0 or 1 or 2:
                Win();
                break;
            case 3 or 4 or 5:
                LogIn(ChoosePlayer());
                break;
            case 6:
                LogOut();
                break;
            case 7:
                DisturbNetwork();
                break;
            case 8:
                ChangeWishForErasure();
                break;
            case 9 or 10:
                Buy();
                break;
            case 11 or 12:
                KillWhileWriting();
                break;
            case 13:
                LoseSettings();
                break;
            case 14 when !HasOtherVersion:
                FillDisk();
                break;
            case 15 when !HasOtherVersion:
                DamageFile();
                break;
            case 16:
                CopyDevice();
                break;
            default:
                ChangeDevice();
                break;
        }
    }

    // ---- What players do ----

    private SharingPlayer ChoosePlayer() => Players[Chance.Next(Players.Count)];

    private void ChangeDevice()
    {
        var staysOpen = Chance.Next(3) == 0;
        if (!staysOpen)
            CloseAllGames();
        Open(DeviceNames[Chance.Next(DeviceNames.Count)]);
    }

    private void Win()
    {
        var (winner, stars) = (CurrentPlayer, Chance.Next(1, 4));
        int score;
        do
            score = Chance.Next(100, 100_000);
        while (owners.HasWonWith(score));
        int level = Game.Win(score, stars);
        owners.Won(winner, level, stars, score);
        Story.Add($"{winner.Name} wins level {level} with {score} points");
        RunFrames(Chance.Next(Second));
    }

    private void Buy()
    {
        if (!Game.HasId)
            return;
        var product = Product.All[Chance.Next(Product.All.Length)].Name;
        var isLater = !HasOtherVersion && Chance.Next(4) == 0;
        var payer = CurrentPlayer;
        Story.Add($"{payer.Name} pays {product}{(isLater ? ", which comes later" : "")}");
        Game.Buy(product, isLater);
        RunFrames(1);
        owners.Paid(payer, Device, ReadOrders());
        RunFrames(Chance.Next(Second));
    }

    /// <summary>The store's list on this device. An order is in it as soon as it is paid.</summary>
    private StoreOrder[] ReadOrders()
    {
        var file = Path.Combine(DeviceFolder, PurchaseLedger.FileName);
        return File.Exists(file) ? JsonSerializer.Deserialize<StoreOrder[]>(File.ReadAllText(file))! : [];
    }

    /// <summary>Asks for the erasure of all the player's data, or takes that back.</summary>
    private void ChangeWishForErasure()
    {
        // The player may change with a login that is on its way, and would not hear the answer.
        RunFrames(15 * Second);
        var player = CurrentPlayer;
        if (!Players.Contains(player))
            return;
        var wantsErasure = !player.WantsErasure;
        Game.AskForErasure(wantsErasure, (Action<bool>)OnAnswer);
        RunFrames(15 * Second);

        void OnAnswer(bool isDone)
        {
            if (isDone)
                player.WantsErasure = wantsErasure;
            Story.Add($"{player.Name} {WishText(wantsErasure)} to be erased: {(isDone ? "done" : "failed")}");
        }
    }

    private static string WishText(bool wantsErasure) => wantsErasure ? "wants" : "does not want";

    private void LogIn(SharingPlayer player) =>
        LogIn(player, isSocial: player.HasSocialAccount && (!player.HasMailAccount || Chance.Next(2) == 0));

    private void LogIn(SharingPlayer player, bool isSocial)
    {
        Story.Add($"{player.Name} logs in {(isSocial ? "by social account" : "by e-mail")}");
        Game.LogIn(player.Name, isSocial, picks: Chance.Next(2) == 0);
        RunFrames(Chance.Next(30) * Second);
    }

    private void LogOut()
    {
        Story.Add("logs out");
        Game.LogOut();
        RunFrames(Chance.Next(Second));
    }

    // ---- Checks ----

    /// <summary>Lets each player log in on each device, until there is a fault.</summary>
    /// <param name="checksAll">False in a first round, which brings all progress to the cloud.</param>
    private void LogInEverywhere(bool checksAll)
    {
        foreach (var device in DeviceNames)
            foreach (var player in Players)
            {
                Open(device);
                LogIn(player);
                RunFrames(8 * Second);
                CheckLevelsOfOthers();
                // An order may arrive only when the game starts with the player who has paid it.
                CloseAllGames();
                Open(device);
                RunFrames(5 * Second);
                if (checksAll)
                    CheckAll(player);
                CloseAllGames();
                if (faults.Count > 0)
                    return;
            }
    }

    /// <summary>Whoever has asked for erasure is gone by then, and all others must still have everything.</summary>
    private void CheckErasures()
    {
        const int days = 9;
        NextStart = NextStart.AddDays(days);
        Story.Add($"-- {days} days later");
        Open("later");
        foreach (var player in Players.Where(player => !player.WantsErasure))
        {
            LogIn(player);
            RunFrames(8 * Second);
            CheckAll(player);
        }
    }

    private void CheckLevelsOfOthers() => faults.AddRange(owners.FindLevelsOfOthers(CurrentPlayer, ReadLevels()));

    private void CheckAll(SharingPlayer player)
    {
        if (CurrentPlayer != player)
            faults.Add($"{CurrentPlayer.Name} plays, though {player.Name} has logged in");
        faults.AddRange(owners.FindMissingResults(player, ReadLevels()));
        faults.AddRange(owners.FindWrongPurchases(player, Device, (int)Game.BoughtCoins, (int)Game.Bombs));
        if (Game.WantsErasure != player.WantsErasure)
            faults.Add($"{player.Name} {WishText(player.WantsErasure)} to be erased");
    }

    private (int Level, int Stars, int Score)[] ReadLevels() => Game.Levels;
}
