using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// The game on one device, and what players do there. It lives in a <see cref="GameContext"/>, so it takes and returns
/// only plain types.
/// </summary>
/// <remarks> With --beside the other version brings its own build of this file. So these methods keep their names, and
/// so do the types in their signatures. </remarks>
public sealed class OpenGame : IDisposable
{
    internal const string Guest = "a guest";

    private const string Secret = "four and 4",
        Watch = "watch.txt",
        MailTable = "PL_Useremaildata";
    private const int Second = 60;

    private static readonly string PasswordHash = MakeHash();

    private readonly string folder;
    private readonly Stage stage;
    private readonly Action<string> plays;
    private readonly Dictionary<string, string> names = [];
    private string player = "",
        disk = "",
        copy = "";
    private int changes;
    private bool isHalfway,
        isInFrame,
        isKilled,
        isFull;

    static OpenGame()
    {
        StaticState.Watch(typeof(GameSwitches).Assembly);
        Templates.RegisterComponents(typeof(GameSwitches).Assembly);
    }

    /// <param name="folder">Of the device.</param>
    /// <param name="world">The file of the world.</param>
    /// <param name="now">The time.</param>
    /// <param name="seed">Of the game's own chances.</param>
    /// <param name="plays">Hears who plays whenever that changes.</param>
    public OpenGame(string folder, string world, DateTime now, int seed, Action<string> plays)
    {
        (this.folder, this.plays) = (folder, plays);
        stage = new Stage(StageOptions.Test with { Seed = seed, DataFolder = folder, Clock = new SteppedClock(now) });
        Online.Current.WorldFile = world;
        new SceneObject("UserProfile").Add<UserProfile>();
        Frames(40);
        // What was paid comes, and a login that was cut off goes on.
        _ = PurchaseManager.Instance;
        StoreConnection.Instance.Connect();
        FacebookManager.Instance.StartUp();
        Frames(5 * Second);
    }

    public DateTime Now => stage.DeviceClock.UtcNow;

    /// <summary>Others have played elsewhere meanwhile.</summary>
    public void GoOn(DateTime now) => stage.AdvanceRealTime((now - Now).TotalSeconds);

    public void Frames(int count)
    {
        for (; count > 0; count--)
        {
            if (copy.Length == 0)
                stage.Step();
            else
                StepWatched();
            if (isKilled)
                throw new OperationCanceledException();
            // What is not on disk may not last.
            if (UserProfile.Instance is { IsLoaded: true } && !isFull)
                Look();
        }
    }

    // ---- Who plays ----

    private void Look()
    {
        var account = FacebookManager.Instance.MyId;
        var now =
            account != FacebookManager.DefaultId ? NameOf(account)
            : MailAccount.Exists ? MailAccount.LastAddress.Split('@')[0]
            : Guest;
        if (now == player)
            return;
        player = now;
        plays(now);
    }

    private string NameOf(string account)
    {
        if (names.TryGetValue(account, out var known))
            return known;
        return names[account] = Online
            .Current.World.People.Known(People.Nobody)
            .First(one => one.Person.Id == account)
            .Person.Name;
    }

    // ---- What they have ----

    public (int Level, int Stars, int Score)[] Levels =>
        [
            .. LevelRecords
                .Road.Where(one => one.LevelStar > 0)
                .Select(one => (one.LevelNo, one.LevelStar, one.LevelScore)),
        ];

    public int BoughtCoins => CoinTotal.Purchased.Count;

    public int Bombs => OwnedPowers.CountOf(PowerIds.Bomb);

    /// <summary>Until then the store can't say who has paid.</summary>
    public bool HasId => UserProfile.PlayerId.Length > 0;

    public bool WantsErasure => ErasureRequest.IsPending;

    /// <summary>
    /// The social account that is logged in stands beside the settings; without one nobody could say who has played
    /// here.
    /// </summary>
    public bool HasSocialLogin => Online.Current.Services.Friends.Me?.Id == FacebookManager.Instance.MyId;

    /// <summary>The network is well, and the cloud hears all that it has not heard yet.</summary>
    /// <returns>False if something is left.</returns>
    public bool Settle()
    {
        Fail(0, false, 0, "");
        ProfileSync.Begin();
        Frames(60 * Second);
        return !SyncState.IsPending && !UnsentProgress.MustBeSent;
    }

    // ---- What they do ----

    public void LogIn(string name, bool isSocial, bool picks)
    {
        if (!isSocial)
        {
            MailLogin.LogIn(AddressOf(name), Secret);
            return;
        }

        FacebookManager.Instance.Logout();
        FacebookManager.Instance.Login();
        Frames(5 * Second);
        if (ServiceWindow.Newest is LogInWindow window)
            Answer(window, name, picks);
    }

    /// <summary>As somebody who answers truly.</summary>
    private static void Answer(LogInWindow window, string name, bool picks)
    {
        if (
            picks
            && Online.Current.World.People.Known(People.Nobody).FirstOrDefault(one => one.Person.Name == name)
                is { } known
        )
        {
            window.OnKnown(window.Object.Require($"Window/known/content/{known.Person.Id}").Require<Button>());
        }
        else
        {
            window.Object.Require("Window/input-name").Require<InputField>().Text = name;
            window.OnGo();
        }

        // It may ask who plays here, too.
        while (window != null)
        {
            var question = window.Object.Require("join");
            if (!question.ActiveSelf)
                window.OnBeginAnew();
            else if (
                question.Require("Window/txt-join").Require<TextView>().Text.Contains(name, StringComparison.Ordinal)
            )
                window.OnMe();
            else
                window.OnNotMe();
        }
    }

    public void LogOut()
    {
        FacebookManager.Instance.Logout();
        MailAccount.LogOut();
    }

    /// <param name="name">Whose address it is.</param>
    /// <param name="isSomebodyElse">Not who plays here.</param>
    public void SignUp(string name, bool isSomebodyElse)
    {
        MailSignUp.SignUp(AddressOf(name), Secret, isSomebodyElse);
        Frames(2 * Second);
        var services = Online.Current.Services;
        services
            .Mail.Follow(Online.Current.World.Letters.All().First(letter => letter.Link.Length > 0).Link)
            .GetAwaiter()
            .GetResult();
        services
            .Tables.Update(
                MailTable,
                new Row { ["Email_Id"] = AddressOf(name) },
                [Change.Set("Password", PasswordHash)]
            )
            .GetAwaiter()
            .GetResult();
    }

    private static string AddressOf(string name) => $"{name}@mail.com";

    /// <summary>Of one round: testing a real one takes as long as a whole session.</summary>
    private static string MakeHash()
    {
        var salt = new byte[16];
        return $"pbkdf2-sha512$1${Convert.ToBase64String(salt)}${Convert.ToBase64String(Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(Secret), salt, 1, HashAlgorithmName.SHA512, 64))}";
    }

    public int Win(int score, int stars)
    {
        var level = UserProfile.LastUnlockedLevel;
        var record = new LevelRecord
        {
            LevelNo = level,
            LevelScore = score,
            LevelStar = stars,
        };
        LevelRecords.Update(record, true, "");
        LevelUnlocking.AdvanceNewest(level, "");
        LevelUpload.Update(record);
        return level;
    }

    /// <param name="product">The last part of its name.</param>
    /// <param name="isLater">It is paid now, and arrives with another start.</param>
    public void Buy(string product, bool isLater)
    {
        Online.Switches.ForcedPurchaseResult = isLater ? PurchaseResult.Later : PurchaseResult.Bought;
        PurchaseManager.Instance.PurchaseProduct($"com.talmesh.pelloria.{product}");
    }

    public void AskForErasure(bool isWish, Action<bool> told)
    {
        if (isWish)
            ErasureRequestSender.Instance.RequestErasure(told);
        else
            ErasureRequestSender.Instance.Withdraw(told);
    }

    // ---- What happens to them ----

    public void Fail(int count, bool isSilent, double delay, string which)
    {
        var switches = Online.Switches;
        (switches.FailuresLeft, switches.FailSilently, switches.Delay, switches.FailureFilter) = (count, isSilent, delay, which);
    }

    /// <summary>
    /// The program is to end while it writes: once its folder has changed so often. <see cref="Frames"/> throws then,
    /// and what it would leave lies in the copy.
    /// </summary>
    /// <param name="count">How often.</param>
    /// <param name="isHalfway">All is written by then, but not yet in its place.</param>
    /// <param name="copy">A folder.</param>
    public void KillAt(int count, bool isHalfway, string copy)
    {
        PlayerFiles.Current.Flush();
        (changes, this.isHalfway, this.copy, disk) = (count, isHalfway, copy, Disk);
        Log.Written += CopyHalfway;
    }

    public void LiveOn()
    {
        copy = "";
        Log.Written -= CopyHalfway;
        PlayerFiles.Current.Flush();
        if (Directory.Exists(Barrier))
            Directory.Delete(Barrier);
        Frames(1);
        StopWatching();
    }

    private void StopWatching()
    {
        PlayerFiles.Current.Flush();
        foreach (var file in Directory.GetFiles(folder, Watch + "*"))
            File.Delete(file);
    }

    /// <summary>Nothing more can be written. It ends with <see cref="MakeRoom"/>, or with the program.</summary>
    public void FillDisk()
    {
        PlayerFiles.Current.Flush();
        isFull = true;
        foreach (var place in FreshFiles(folder))
            Directory.CreateDirectory(place);
        // All else that changes waits with it.
        PlayerFiles.Current.Save(Watch, () => static _ => { });
        Frames(1);
    }

    public void MakeRoom()
    {
        EmptyDisk(folder);
        PlayerFiles.Current.Save(Watch, () => static _ => { });
        StopWatching();
        isFull = false;
        Look();
    }

    internal static void EmptyDisk(string folder)
    {
        foreach (var place in FreshFiles(folder))
            Directory.Delete(place);
    }

    /// <summary>A folder in the place of a file keeps that from being written.</summary>
    private static IEnumerable<string> FreshFiles(string folder) =>
        (
            (string[])
                [
                    Watch,
                    $"{PurchaseLedger.FileName}.{Environment.ProcessId}",
                    $"{FolderIdentity.FileName}.{Environment.ProcessId}",
                ]
        ).Select(name => Path.Combine(folder, $"{name}.new"));

    private string Barrier => Path.Combine(folder, Watch + ".bak");

    private void StepWatched()
    {
        isInFrame = true;
        WatchDisk();
        try
        {
            stage.Step();
        }
        catch (Exception) when (isKilled)
        {
            // Nobody sees that any more.
        }

        isInFrame = false;
        PlayerFiles.Current.Flush();
        SeeChange();
    }

    /// <summary>Within a frame, too, files may be written: this hears of it before.</summary>
    private void WatchDisk() => PlayerFiles.Current.Save(Watch, () =>
        {
            if (isInFrame)
            {
                SeeChange();
                WatchDisk();
            }

            return static _ => { };
        });

    private void SeeChange()
    {
        if (isKilled || Disk is var now && now == disk)
            return;
        disk = now;
        if (--changes > 0)
            return;
        if (!isHalfway)
            Die();
        else if (File.Exists(Barrier))
        {
            File.Delete(Barrier);
            Directory.CreateDirectory(Barrier);
        }
    }

    private void CopyHalfway(LogLevel level, string text)
    {
        if (level == LogLevel.Error && text.Contains("could not be saved", StringComparison.Ordinal) && !isKilled)
            Die();
    }

    private void Die()
    {
        Devices.CopyFolder(folder, copy);
        foreach (var file in Directory.GetFiles(copy, Watch + "*"))
            File.Delete(file);
        if (Directory.Exists(Path.Combine(copy, Watch + ".bak")))
            Directory.Delete(Path.Combine(copy, Watch + ".bak"));
        Online.Current.Services.Tables = DispatchProxy.Create<ITables, Nobody>();
        isKilled = true;
    }

    /// <summary>Refuses whatever a killed game still tries to send.</summary>
    public class Nobody : DispatchProxy
    {
        protected override object Invoke(MethodInfo? method, object?[]? given) =>
            throw new RequestFailedException(Outcome.Unreachable, "killed");
    }

    private string Disk =>
        string.Join(
            '\n',
            new DirectoryInfo(folder)
                .GetFiles("*", SearchOption.AllDirectories)
                .Where(file => !file.Name.StartsWith(Watch, StringComparison.Ordinal))
                .Select(file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}")
                .Order(StringComparer.Ordinal)
        );

    public void Dispose()
    {
        try
        {
            stage.Dispose();
        }
        finally
        {
            Log.Written -= CopyHalfway;
        }
    }
}
