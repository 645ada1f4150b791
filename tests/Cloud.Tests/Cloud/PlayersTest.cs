/*
 * Lets several accounts take turns on the devices of the base class. Reach gives an account its
 * progress, LogIn and LogOut change who plays, and State reads level and hammers of whoever plays
 * now. An account by e-mail needs SignUp, which also follows the link in its letter; Reach does
 * that itself, so a test calls it once for each such player.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Base of tests in which several players, by social account or by e-mail, share devices.</summary>
public abstract class PlayersTest : DevicesTest
{
    private const string Secret = "four and 4";

    protected const string Shared = "shared";

    protected override bool TakesCloudTables => false;

    /// <summary>A social account, or one by e-mail, with what its player has reached.</summary>
    protected sealed record Player(string Name, bool IsSocial)
    {
        /// <summary>
        /// Drawn once per instance, so repeated logins of one player reach the same account, while
        /// two players hardly ever share an id.
        /// </summary>
        public Person Person { get; } =
            new($"{Random.Shared.NextInt64(1_000_000_000_000, long.MaxValue)}", Name, "neighbour-1");

        public string Address => $"{Name}@mail.com";
    }

    protected static (int Level, int Hammers) State =>
        (UserProfile.LastUnlockedLevel, Profile.GetPowerCount(PowerIds.Hammer));

    /// <summary>
    /// With less than three seconds the Sync is left out, so a test can look at a login that is
    /// still under way.
    /// </summary>
    protected void LogIn(Player who, float seconds = 3)
    {
        if (who.IsSocial)
        {
            FacebookManager.Instance.Logout();
            Online.Switches.LogsInAs = who.Person;
            FacebookManager.Instance.Login();
        }
        else
            Gateway.LogInByMail(who.Address, Secret);
        Stage.Run(seconds);
        if (seconds >= 3)
            Sync();
    }

    protected void SignUp(Player who, bool isSomebodyElse = false)
    {
        Gateway.SignUpByMail(who.Address, Secret, isSomebodyElse);
        Stage.Run(1);
        Assert.True(
            Online
                .Current.Services.Mail.Follow(
                    Online
                        .Current.World.Letters.All()
                        .First(letter => letter.To == who.Address && letter.Link.Length > 0)
                        .Link
                )
                .Result
        );
    }

    protected static void LogOut()
    {
        FacebookManager.Instance.Logout();
        Gateway.LogOutOfMailAccount();
    }

    /// <summary>Plays with an account of their own until there.</summary>
    protected void Reach(Player who, int level, int hammers)
    {
        Sync();
        if (!who.IsSocial)
            SignUp(who);
        LogIn(who);
        while (UserProfile.LastUnlockedLevel < level)
            Win(300, 3);
        // Set after the wins, so that the count is exact whatever they did to it; the Sync must
        // come last to carry it along.
        Profile.SetPowerCount(PowerIds.Hammer, hammers);
        Sync();
    }
}
