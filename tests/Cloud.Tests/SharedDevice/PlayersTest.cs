using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Base of tests in which several players, by social account or by e-mail, share devices.</summary>
public abstract class PlayersTest : DevicesTest
{
    protected const string Secret = "four and 4";

    /// <summary>Seconds in which a login and all that follows it are through.</summary>
    private const float LoginTime = 3;

    /// <summary>The device on which several players take turns.</summary>
    protected const string Shared = "shared";

    /// <summary>What somebody has who has never played.</summary>
    protected static readonly (int Level, int Hammers) Beginner = (1, NewPlayer.Hammers);

    /// <summary>The address of whoever is not logged in by e-mail.</summary>
    protected const string NoAddress = "NA";

    protected override bool TakesCloudTables => false;

    /// <summary>Where the files of players lie who have left this device, each in a folder.</summary>
    protected string ArchiveFolder => Path.Combine(Stage.DataFolder!, ArchiveFolders.Name);

    /// <summary>Somebody with an account: a social one, or one by e-mail.</summary>
    protected sealed record Player(string Name, bool IsSocial)
    {
        public Person Person { get; } = NewPerson(Name);

        public string Address => $"{Name}@mail.com";
    }

    protected static Player Social(string name) => new(name, IsSocial: true);

    protected static Player ByMail(string name) => new(name, IsSocial: false);

    /// <summary>What the player has who plays now. Hammers are kept on the device alone, levels in the cloud.</summary>
    protected static (int Level, int Hammers) State =>
        (UserProfile.LastUnlockedLevel, OwnedPowers.CountOf(PowerIds.Hammer));

    /// <param name="who">Must have signed up, if by e-mail.</param>
    /// <param name="seconds">How long to wait for the answers. A synchronisation follows unless that is cut short.
    /// </param>
    protected void LogIn(Player who, float seconds = LoginTime)
    {
        if (who.IsSocial)
        {
            FacebookManager.Instance.Logout();
            Online.Switches.ForcedLogin = who.Person;
            FacebookManager.Instance.Login();
        }
        else
            MailLogin.LogIn(who.Address, Secret);

        Stage.Run(seconds);
        if (seconds >= LoginTime)
            Sync();
    }

    /// <summary>Makes an e-mail account, and confirms its address.</summary>
    /// <param name="who">Not logged in by this.</param>
    /// <param name="isSomebodyElse">They have said that the progress on this device is not theirs.</param>
    protected void SignUp(Player who, bool isSomebodyElse = false)
    {
        MailSignUp.SignUp(who.Address, Secret, isSomebodyElse);
        Stage.Run(1);
        ConfirmAddress(who.Address);
    }

    protected static void LogOut()
    {
        FacebookManager.Instance.Logout();
        MailAccount.LogOut();
    }

    /// <summary>Somebody makes an account, logs in, and plays until they have this.</summary>
    protected void Reach(Player who, int level, int hammers)
    {
        Sync();
        if (!who.IsSocial)
            SignUp(who);
        LogIn(who);
        while (UserProfile.LastUnlockedLevel < level)
            Win(score: 300, stars: 3);
        OwnedPowers.SetCount(PowerIds.Hammer, hammers);
        Sync();
    }

    /// <summary>A guest begins on this device, and wins levels until this one is open.</summary>
    protected void PlayAsGuest(string device, int level)
    {
        Play(device);
        Sync();
        while (UserProfile.LastUnlockedLevel < level)
            Win(score: 200);
        Sync();
    }

    /// <summary>Whoever plays gets coins as if they had paid for them.</summary>
    protected static void BuyCoins(int count) => Wallet.Add(count, CoinSource.Purchased);

    /// <summary>The device synchronises until it has nothing left to bring along.</summary>
    protected void SyncAll()
    {
        for (var turn = 0; turn < 4; turn++)
            Sync();
        Assert.False(SyncState.IsPending);
    }

    /// <summary>The settings say who plays here. They and their copy are gone when the game starts again.</summary>
    protected void LoseSettings()
    {
        var folder = Stage.DataFolder!;
        Stage.Dispose();
        foreach (var file in Directory.GetFiles(folder, "settings.json*"))
            File.Delete(file);
        PlayAgain();
        FacebookManager.Instance.StartUp();
        Stage.Run(5);
        Sync();
    }

    /// <summary>Whoever plays has all of theirs erased, and a guest goes on, whom the cloud gets to know.</summary>
    protected void BecomeGuest()
    {
        Erase();
        Sync();
    }

    /// <summary>
    /// Whoever plays has all of theirs erased at once. The device is nobody's then: a guest goes on with it.
    /// </summary>
    protected void Erase()
    {
        PlayerErasure.Start();
        var folder = Stage.DataFolder!;
        Stage.Dispose();
        Assert.True(PlayerErasure.DeleteMarkedData(folder));
        PlayAgain();
    }
}
