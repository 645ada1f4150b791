/*
 * Plays the same short life again and again, refusing a different write to the tables each time,
 * and compares what Ben finds on another device with one fixed answer. Mishap wraps the tables and
 * counts writes; Live sets it up once the accounts exist, plays on through it and reports whether
 * the refusal took place, which tells the test when to stop. A second test makes the joining of
 * profiles fail once and checks that Ann's level still turns up on two devices.
 */
using System.Reflection;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// One thing of a short life does not reach the cloud, each in its turn. Later the player has the same as after a life
/// without mishaps.
/// </summary>
public sealed class MishapTests : DevicesTest
{
    private const string Secret = "four and 4";

    /// <summary>Letters come from the post office, which knows the world's accounts.</summary>
    protected override bool TakesCloudTables => false;

    /// <summary>Sits between the game and the tables, and refuses one write.</summary>
    public class Mishap : DispatchProxy
    {
        private ITables tables = null!;
        /// <summary>
        /// Writes up to and including the refused one. With 3, two pass, the third brings it to 0
        /// and is refused, and later ones go below 0 and pass.
        /// </summary>
        private int left;

        internal bool HasCome => left <= 0;

        internal static Mishap At(int write)
        {
            // DispatchProxy derives a class from Mishap at run time, so Mishap must not be sealed.
            // The present tables are remembered before the proxy takes their place; the other way
            // round it would call itself.
            var made = (Mishap)Create<ITables, Mishap>();
            (made.tables, made.left) = (Online.Current.Services.Tables, write);
            Online.Current.Services.Tables = (ITables)(object)made;
            return made;
        }

        protected override object? Invoke(MethodInfo? method, object?[]? args)
        {
            var isWrite = method!.Name is nameof(ITables.Save) or nameof(ITables.Put) or nameof(ITables.Update);
            // Reads never reach the decrement, so they neither count nor fail. The refused write
            // is thrown here and does not get to the tables.
            return isWrite && Interlocked.Decrement(ref left) == 0
                ? throw new NotDoneException(Outcome.Refused, "a mishap")
                : method.Invoke(tables, args);
        }
    }

    /// <summary>Ann shares her device with Ben, who is new.</summary>
    /// <returns>What he finds on a device of his own, and whether there was such a write.</returns>
    private (string Found, bool HasCome) Live(int write)
    {
        var (ann, ben) = ($"ann{write}@mail.com", $"ben{write}@mail.com");
        Play($"shared {write}");
        Sync();
        MakeAccount(ann, false);
        LogIn(ann);
        MakeAccount(ben, true);
        // Counting starts after the sign-ups, because MakeAccount tries once and does not repeat.
        var mishap = Mishap.At(write);
        LogIn(ben);
        Win(300, 3);
        // Two names in a row: if the refused write carries the second, the first must not be what
        // remains.
        foreach (var name in (string[])["Ben", "Benjamin"])
        {
            Profile.SetUserName(name);
            Settings.SetInt("AvatarID", 7);
            Gateway.UploadAvatar(UserProfile.PlayerId, 7);
            Stage.Run(0.1f);
        }

        Settings.CountUp("TotalInAppCount");
        Gateway.InsertPurchase(
            new BoughtProduct(PurchaseManager.Instance.FindProduct(AdRemoval.Product)!, $"GPA.{write}", true),
            null
        );
        Settings.SetInt("CurrentLeagueStatus", (int)LeagueType.Silver);
        Gateway.SendLeague(LeagueType.Silver);
        // Asks until the request is pending, so a refusal costs another round and not the test.
        while (!ErasureRequest.IsPending)
        {
            ErasureRequest.Instance.Ask(_ => { });
            Stage.Run(0.5f);
        }

        LogIn(ann);
        LogIn(ben);
        PlayAgain();
        Sync();
        Play($"own {write}");
        LogIn(ben);
        Sync();
        return (
            string.Join(
                ' ',
                UserProfile.LastUnlockedLevel,
                UserProfile.UserName,
                UserProfile.AvatarId,
                AdRemoval.IsOwned,
                LeagueManager.Instance.League,
                OwnRow.Number("delete_request_status")
            ),
            mishap.HasCome
        );
    }

    [Fact]
    public void One_failed_request_loses_nothing()
    {
        List<string> faults = [];
        // The first number that no write reaches ends the loop. With 20 writes, run 21 meets no
        // mishap, yet its result is checked too, because the comparison comes before the break.
        for (var write = 1; ; write++)
        {
            var (found, hasCome) = Live(write);
            if (found != "2 Benjamin 7 True Silver 1")
                faults.Add($"Write {write}: {found}");
            if (!hasCome)
                break;
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Ann logs in on a second device, and her progress does not come; then Ben plays there.</summary>
    [Fact]
    public void An_account_leads_to_its_progress_whatever_happens_on_other_devices()
    {
        const string ann = "ann@mail.com",
            ben = "ben@mail.com";
        Play("own");
        Sync();
        MakeAccount(ann, false);
        LogIn(ann);
        for (var level = 1; level < 6; level++)
            Win(300, 3);
        Sync();
        Play("second");
        Sync();
        MakeAccount(ben, true);
        Win(200);
        (Online.Switches.FailNext, Online.Switches.FailOnly) = (1, "join profiles");
        LogIn(ann);
        // Ann's 6 did not come, so this is still the 2 that Win(200) reached here.
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        LogIn(ben);
        foreach (var device in (string[])["third", "second"])
        {
            Play(device);
            LogIn(ann);
            Sync();
            // The device stands on both sides so that a failure names it.
            Assert.Equal((device, 6), (device, UserProfile.LastUnlockedLevel));
        }
    }

    private void MakeAccount(string address, bool isSomebodyElse)
    {
        Gateway.SignUpByMail(address, Secret, isSomebodyElse);
        Stage.Run(0.5f);
        Assert.True(
            Online
                .Current.Services.Mail.Follow(
                    Online
                        .Current.World.Letters.All()
                        .First(letter => letter.To == address && letter.Link.Length > 0)
                        .Link
                )
                .Result
        );
    }

    private void LogIn(string address)
    {
        while (UserProfile.UserEmail != address)
        {
            Gateway.LogInByMail(address, Secret);
            Stage.Run(1);
        }
    }
}
