using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Runs the game on one device without a window, and does what players do there. <see cref="GameContext.Open"/> makes
/// one.
/// </summary>
/// <remarks>
/// The option --beside also opens the one that another version was built with. So public methods keep their names and
/// parameters, and take and return only types of the .NET library.
/// </remarks>
public sealed class OpenGame : IDisposable
{
    /// <summary>The name of all who have never logged in.</summary>
    internal const string Guest = "a guest";

    private const string Password = "four and 4";

    /// <summary>In frames.</summary>
    private const int Second = 60,
        TimeToLoad = 40;

    private readonly string folder;
    private readonly Stage stage;
    private readonly Action<string> onPlayerChanged;

    /// <summary>By the id of the social account.</summary>
    private readonly Dictionary<string, string> playerNames = [];

    private string player = "";

    /// <summary>Set between <see cref="KillAt"/> and <see cref="LiveOn"/>.</summary>
    private GameKill? kill;

    private bool isDiskFull;

    static OpenGame()
    {
        StaticState.Watch(typeof(GameSwitches).Assembly);
        Templates.RegisterComponents(typeof(GameSwitches).Assembly);
        // Players log in so often here that the usual protection of passwords would take most of the time.
        Passwords.Rounds = 1;
    }

    /// <param name="folder">The device's.</param>
    /// <param name="world">The file of the world that stands in for the cloud.</param>
    /// <param name="now">The device's date and time.</param>
    /// <param name="seed">For the game's own random numbers.</param>
    /// <param name="onPlayerChanged">Hears the name of whoever plays, first when the game has loaded.</param>
    public OpenGame(string folder, string world, DateTime now, int seed, Action<string> onPlayerChanged)
    {
        (this.folder, this.onPlayerChanged) = (folder, onPlayerChanged);
        stage = new Stage(StageOptions.Test with { Seed = seed, DataFolder = folder, Clock = new SteppedClock(now) });
        Online.Current.WorldFile = world;
        new SceneObject("UserProfile").Add<UserProfile>();
        Frames(TimeToLoad);
        // Orders that were paid before arrive now.
        _ = PurchaseManager.Instance;
        StoreConnection.Instance.Connect();
        // If the game was closed in the middle of a login, it goes on with that.
        FacebookManager.Instance.StartUp();
        Frames(5 * Second);
    }

    public DateTime Now => stage.DeviceClock.UtcNow;

    /// <summary>Goes on after a pause in which another device was played on.</summary>
    /// <param name="now">The date and time at its end.</param>
    public void GoOn(DateTime now) => stage.AdvanceRealTime((now - Now).TotalSeconds);

    /// <summary>
    /// Runs frames of the game. Throws an <see cref="OperationCanceledException"/> when <see cref="KillAt"/> takes
    /// effect.
    /// </summary>
    public void Frames(int count)
    {
        for (var frame = 0; frame < count; frame++)
        {
            if (kill is null)
                stage.Step();
            else
                kill.Step(stage);
            // Somebody who takes over the device while the disk is full is forgotten if the game ends before there is
            // room.
            if (UserProfile.Instance is { IsLoaded: true } && !isDiskFull)
                TellIfPlayerChanged();
        }
    }

    // ---- Who plays ----

    private void TellIfPlayerChanged()
    {
        var now = FindPlayer();
        if (now == player)
            return;
        player = now;
        onPlayerChanged(now);
    }

    private string FindPlayer()
    {
        var account = FacebookManager.Instance.MyId;
        if (account != FacebookManager.DefaultId)
            return NameOf(account);
        return MailAccount.Exists ? MailAccount.LastAddress.Split('@')[0] : Guest;
    }

    private string NameOf(string account)
    {
        if (!playerNames.TryGetValue(account, out var name))
            playerNames[account] = name = KnownPeople.First(person => person.Id == account).Name;
        return name;
    }

    /// <summary>All who have a social account.</summary>
    private static IEnumerable<Person> KnownPeople =>
        Online.Current.World.People.Known(People.Nobody).Select(known => known.Person);

    // ---- What they have ----

    /// <summary>Levels that were won, with the best result of each.</summary>
    public (int Level, int Stars, int Score)[] Levels =>
        [
            .. LevelRecords
                .Road.Where(record => record.LevelStar > 0)
                .Select(record => (record.LevelNo, record.LevelStar, record.LevelScore)),
        ];

    public int BoughtCoins => CoinTotal.Purchased.Count;

    public int Bombs => OwnedPowers.CountOf(PowerIds.Bomb);

    /// <summary>False until the game has got an id for its player. The store could not say who has paid.</summary>
    public bool HasId => UserProfile.PlayerId.Length > 0;

    public bool WantsErasure => ErasureRequest.IsPending;

    /// <summary>Whether a social account is logged in, and the file beside the settings says so, too.</summary>
    public bool HasSocialLogin => Online.Current.Services.Friends.Me?.Id == FacebookManager.Instance.MyId;

    /// <summary>Ends all trouble with the network, and gives the game time to send its news to the cloud.</summary>
    /// <returns>False if something is still not sent.</returns>
    public bool Settle()
    {
        Fail(count: 0, isSilent: false, delay: 0, which: "");
        ProfileSync.Begin();
        Frames(60 * Second);
        return !SyncState.IsPending && !UnsentProgress.MustBeSent;
    }

    // ---- What they do ----

    /// <param name="name">Who logs in.</param>
    /// <param name="isSocial">With their social account, and not by e-mail.</param>
    /// <param name="picks">Taps their face if they have played here, and does not type their name.</param>
    public void LogIn(string name, bool isSocial, bool picks)
    {
        if (!isSocial)
        {
            MailLogin.LogIn(AddressOf(name), Password);
            return;
        }

        FacebookManager.Instance.Logout();
        FacebookManager.Instance.Login();
        Frames(5 * Second);
        if (ServiceWindow.Newest is LogInWindow window)
            LogInAnswers.Give(window, name, picks ? KnownPeople.FirstOrDefault(person => person.Name == name) : null);
    }

    public void LogOut()
    {
        FacebookManager.Instance.Logout();
        MailAccount.LogOut();
    }

    /// <summary>Makes an account by e-mail, and follows the link in the letter that confirms it.</summary>
    /// <param name="name">Whose account it is.</param>
    /// <param name="isSomebodyElse">They don't play on this device.</param>
    public void SignUp(string name, bool isSomebodyElse)
    {
        MailSignUp.SignUp(AddressOf(name), Password, isSomebodyElse);
        Frames(2 * Second);
        var letter = Online.Current.World.Letters.All().First(letter => letter.Link.Length > 0);
        Online.Current.Services.Mail.Follow(letter.Link).GetAwaiter().GetResult();
    }

    private static string AddressOf(string name) => $"{name}@mail.com";

    /// <returns>The level that was won: always the newest one.</returns>
    public int Win(int score, int stars)
    {
        var level = UserProfile.LastUnlockedLevel;
        var record = new LevelRecord
        {
            LevelNo = level,
            LevelScore = score,
            LevelStar = stars,
        };
        LevelRecords.Update(record);
        LevelUnlocking.AdvanceNewest(level, eventName: "");
        LevelUpload.Update(record);
        return level;
    }

    /// <param name="product">The last part of its name.</param>
    /// <param name="isLater">It is paid now, and arrives when the game is started again.</param>
    public void Buy(string product, bool isLater)
    {
        Online.Switches.ForcedPurchaseResult = isLater ? PurchaseResult.Later : PurchaseResult.Bought;
        PurchaseManager.Instance.PurchaseProduct($"com.talmesh.pelloria.{product}");
    }

    /// <param name="isWish">False takes an earlier wish back.</param>
    /// <param name="told">Hears whether the cloud has taken note of it.</param>
    public void AskForErasure(bool isWish, Action<bool> told)
    {
        if (isWish)
            ErasureRequestSender.Instance.RequestErasure(told);
        else
            ErasureRequestSender.Instance.Withdraw(told);
    }

    // ---- What goes wrong ----

    /// <summary>Lets requests fail, and answers take time.</summary>
    /// <param name="count">How many of the next requests fail.</param>
    /// <param name="isSilent">They get no answer, and not a refusal.</param>
    /// <param name="delay">Seconds until any answer comes.</param>
    /// <param name="which">Part of the names of those that may fail; empty for all.</param>
    public void Fail(int count, bool isSilent, double delay, string which)
    {
        var switches = Online.Switches;
        switches.FailuresLeft = count;
        switches.FailSilently = isSilent;
        switches.Delay = delay;
        switches.FailureFilter = which;
    }

    /// <summary>Has the game killed while it writes its files, unless <see cref="LiveOn"/> comes first.</summary>
    /// <param name="count">It is killed when its files have changed this many times.</param>
    /// <param name="isHalfway">
    /// It is killed after that, when it has written new files and not yet replaced the old ones.
    /// </param>
    /// <param name="copy">A new folder for what is on the disk at that moment.</param>
    public void KillAt(int count, bool isHalfway, string copy) => kill = new GameKill(folder, copy, count, isHalfway);

    public void LiveOn()
    {
        kill!.Cancel();
        kill = null;
        Frames(1);
        StopWatching();
    }

    /// <summary>
    /// Nothing can be written until <see cref="MakeRoom"/>, or <see cref="FullDisk.MakeRoom"/> once the game is closed.
    /// </summary>
    public void FillDisk()
    {
        PlayerFiles.Current.Flush();
        isDiskFull = true;
        FullDisk.Fill(folder);
        WatchFile.Save();
        Frames(1);
    }

    public void MakeRoom()
    {
        FullDisk.MakeRoom(folder);
        // The game only tries again when something has changed.
        WatchFile.Save();
        StopWatching();
        isDiskFull = false;
        TellIfPlayerChanged();
    }

    private void StopWatching()
    {
        PlayerFiles.Current.Flush();
        WatchFile.DeleteFrom(folder);
    }

    public void Dispose()
    {
        try
        {
            stage.Dispose();
        }
        finally
        {
            kill?.Dispose();
        }
    }
}
