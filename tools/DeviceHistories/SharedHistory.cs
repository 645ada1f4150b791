using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// One random history of three players who share two devices: two have a face, one an e-mail account. Who has never logged in is a guest,
/// whose progress joins whoever logs in next. Nobody may ever play on another one's road.
/// </summary>
public sealed class SharedHistory(int seed) : Devices(seed)
{
    private const int Sessions = 8, MostSteps = 6, LateAnswer = 3, Second = 60;
    private const string Secret = "four and 4", Guest = "a guest";

    private sealed class Owner(string name, bool hasFace)
    {
        internal string Name => name;

        internal bool HasFace => hasFace;

        internal string Address => $"{name}@mail.com";

        internal bool WantsErasure { get; set; }
    }

    private readonly Owner[] players = [new("Ann", true), new("Ben", true), new("Mia", false)];

    /// <summary>Who has won with how many points: no two results are alike.</summary>
    private readonly Dictionary<int, (int Level, Owner By)> wins = [];

    /// <summary>Who has bought how many coins: each must be there once at the end.</summary>
    private readonly Dictionary<Owner, int> bought = [];

    /// <summary>Who played on each device when it was last looked at.</summary>
    private readonly Dictionary<string, Owner> present = [];

    private readonly Dictionary<string, string> names = [];
    private readonly List<string> faults = [];

    /// <summary>The game has no settings, and still has to learn who plays.</summary>
    private bool isLost;

    public override IReadOnlyList<string> Play()
    {
        Open("mail");
        SignUp(players[2]);
        for (var session = 0; session < Sessions && faults.Count == 0; session++)
        {
            Open(Chance.Next(2) == 0 ? "a" : "b");
            for (var step = Chance.Next(1, MostSteps); step > 0 && faults.Count == 0; step--)
            {
                Do();
                Check();
            }
        }

        for (var round = 0; round < 2 && faults.Count == 0; round++)
            foreach (var device in (string[])["a", "b"])
            {
                Open(device);
                foreach (var player in players)
                {
                    LogIn(player);
                    Frames(8 * Second);
                    Check();
                    if (round > 0) CheckAll(player);
                }
            }

        if (faults.Count == 0) CheckErasures();
        Close();
        return faults;
    }

    /// <summary>Whoever asked for it is gone, and all others are still there.</summary>
    private void CheckErasures()
    {
        Rest(9);
        Open("later");
        var people = Online.Current.World.People;
        var known = people.Known(People.Nobody).Select(one => one.Person).ToArray();
        foreach (var player in players.Where(one => one.HasFace))
        {
            var person = Array.Find(known, one => one.Name == player.Name);
            if (person is null != player.WantsErasure) faults.Add($"{player.Name} is {(person is null ? "gone" : "still known")}");
            if (person is not null && people.FriendsOf(person.Id).Count < known.Length) faults.Add($"{player.Name} has lost their friends");
        }

        foreach (var player in players.Where(one => !one.WantsErasure))
        {
            LogIn(player);
            Frames(8 * Second);
            CheckAll(player);
        }
    }

    private void Do()
    {
        var switches = Online.Switches;
        switch (Chance.Next(14))
        {
            case 0 or 1 or 2 or 3:
                Win();
                break;
            case 4 or 5 or 6:
                LogIn(players[Chance.Next(players.Length)]);
                break;
            case 7:
                Told.Add("logs out");
                FacebookManager.instance.Logout();
                DataBaseManager.instance.TalLogout();
                Frames(Chance.Next(Second));
                break;
            case 8:
                (switches.FailNext, switches.FailSilently, switches.Delay) = (Chance.Next(4), Chance.Next(2) == 0, Chance.Next(2) * LateAnswer);
                switches.FailOnly = Chance.Next(2) == 0 ? "" : "look up PL_UserProfile";
                Told.Add($"{switches.FailNext} requests fail {switches.FailOnly}, answers take {switches.Delay} s");
                break;
            case 9:
                Kill();
                break;
            case 10:
                AskForErasure();
                break;
            case 11 or 12:
                Buy();
                break;
            default:
                LoseSettings();
                break;
        }
    }

    private void Win()
    {
        var (level, by) = (UserProfile.LastUnlokedLevel, Present);
        int score;
        do score = Chance.Next(100, 100_000);
        while (!wins.TryAdd(score, (level, by)));
        Told.Add($"{by.Name} wins level {level} with {score} points");
        var record = new LevelData { LevelNo = level, LevelScore = score, LevelStar = Chance.Next(1, 4) };
        UserProfile.instance.UpdateLevelData(record, true, "");
        UserProfile.instance.GoOnAfter(level, "");
        DataBaseManager.instance.UpdateUserLevelData(record);
        Frames(Chance.Next(Second));
    }

    private void Buy()
    {
        var (coins, by) = (Chance.Next(1, 1000), Present);
        Told.Add($"{by.Name} buys {coins} coins");
        bought[by] = bought.GetValueOrDefault(by) + coins;
        UserProfile.AddCurrency(coins, goldType: UserProfile.PurchasedGoldType);
        Frames(Chance.Next(Second));
    }

    private void AskForErasure()
    {
        // Whoever comes with a login that is still on its way would never hear the answer.
        Frames(15 * Second);
        if (Present is not { } player || !players.Contains(player)) return;
        var isWish = !player.WantsErasure;
        void Note(bool isDone)
        {
            if (isDone) player.WantsErasure = isWish;
            Told.Add($"{player.Name} {(isWish ? "wants" : "does not want")} to be erased: {(isDone ? "done" : "failed")}");
        }

        if (isWish) ErasureRequest.Instance.Ask(Note);
        else ErasureRequest.Instance.Withdraw(Note);
        Frames(15 * Second);
    }

    /// <summary>The face that is logged in stands beside them; without one nobody could say who has played here.</summary>
    private void LoseSettings()
    {
        var social = FacebookManager.instance;
        if (Online.Current.Services.Friends.Me?.Id != social.MeId) return;
        Told.Add("the settings are lost");
        var player = Present;
        Close();
        foreach (var file in Directory.GetFiles(DeviceFolder, "settings.json*")) File.Delete(file);
        present[Device] = player;
        isLost = true;
        Open(Device);
        Frames(10 * Second);
        isLost = false;
    }

    // ---- Logging in, as somebody who answers truly ----

    private void SignUp(Owner player)
    {
        DataBaseManager.instance.CheckIfEmailExists(player.Address, Secret);
        Frames(2 * Second);
        Online.Current.Services.Mail.Follow(Online.Current.World.Letters.All().First(letter => letter.Link.Length > 0).Link).GetAwaiter().GetResult();
        LogIn(player);
        Frames(5 * Second);
    }

    private void LogIn(Owner player)
    {
        Told.Add($"{player.Name} logs in");
        if (player.HasFace)
        {
            FacebookManager.instance.Logout();
            FacebookManager.instance.Login();
            Frames(5 * Second);
            if (ServiceWindow.Newest is LogInWindow window) Answer(window, player);
        }
        else DataBaseManager.instance.GetUserDataWithEmail(player.Address, Secret);

        Frames(Chance.Next(30) * Second);
    }

    private void Answer(LogInWindow window, Owner player)
    {
        if (Online.Current.World.People.Known(People.Nobody).FirstOrDefault(one => one.Person.Name == player.Name) is { } known && Chance.Next(2) == 0)
        {
            window.OnKnown(window.Object.Require($"Window/known/content/{known.Person.Id}").Require<Button>());
        }
        else
        {
            window.Object.Require("Window/input-name").Require<InputField>().Text = player.Name;
            window.OnGo();
        }

        // It may ask who plays here, too.
        while (window.Object != null)
        {
            var question = window.Object.Require("join");
            if (!question.ActiveSelf) window.OnBeginAnew();
            else if (question.Require("Window/txt-join").Require<TextView>().Text.Contains(player.Name, StringComparison.Ordinal)) window.OnMe();
            else window.OnNotMe();
        }
    }

    // ---- Who plays ----

    private Owner Present => present.GetValueOrDefault(Device) ?? Look();

    protected override void Frames(int count)
    {
        for (; count > 0; count--)
        {
            base.Frames(1);
            if (UserProfile.instance is { IsLoaded: true }) Look();
        }
    }

    private Owner Look()
    {
        var (face, before) = (FacebookManager.instance.MeId, present.GetValueOrDefault(Device));
        var now = face != FacebookManager.DefaultId ? NameOf(face) : DataBaseManager.IsOfMailAccount ? players[2].Name : Guest;
        if (before?.Name == now || (isLost && now == Guest)) return before!;
        var next = Array.Find(players, one => one.Name == now) ?? new Owner(now, false);
        if (before is not null && !players.Contains(before))
        {
            foreach (var (score, win) in wins.ToArray())
                if (win.By == before) wins[score] = (win.Level, next);
            if (bought.Remove(before, out var coins)) bought[next] = bought.GetValueOrDefault(next) + coins;
        }

        Told.Add($"{next.Name} plays");
        return present[Device] = next;
    }

    private string NameOf(string face)
    {
        if (names.TryGetValue(face, out var known)) return known;
        return names[face] = Online.Current.World.People.Known(People.Nobody).First(one => one.Person.Id == face).Person.Name;
    }

    private void Check()
    {
        var player = Present;
        foreach (var level in UserProfile.LevelDetails.Where(one => one.LevelStar > 0))
            if (wins.TryGetValue(level.LevelScore, out var win) && win.By != player) faults.Add($"{player.Name} has level {level.LevelNo} as {win.By.Name} won it");
    }

    private void CheckAll(Owner player)
    {
        if (Present != player) faults.Add($"{Present.Name} plays, though {player.Name} has logged in");
        foreach (var best in wins.Where(one => one.Value.By == player).GroupBy(one => one.Value.Level, one => one.Key))
            if (UserProfile.instance.GetLevelData(best.Key, "")?.LevelScore is not { } score || score < best.Max()) faults.Add($"{player.Name} had {best.Max()} points in level {best.Key}");
        if (UserProfile.GetPurchasedGold() != bought.GetValueOrDefault(player)) faults.Add($"{player.Name} has {UserProfile.GetPurchasedGold()} bought coins, not {bought.GetValueOrDefault(player)}");
        if (ErasureRequest.IsPending != player.WantsErasure) faults.Add($"{player.Name} {(player.WantsErasure ? "wants" : "does not want")} to be erased");
    }
}
