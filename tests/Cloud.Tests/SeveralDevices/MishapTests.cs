using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// One write of a player does not reach the cloud. Later they have all the same what they would have without that
/// mishap, on any device.
/// </summary>
public sealed class MishapTests : DevicesTest
{
    private const string Secret = "four and 4";

    /// <summary>One write fails. What is tried again so often has another fault.</summary>
    private const int MostTries = 10;

    /// <summary>Number of the picture that Ben chooses for himself.</summary>
    private const int Face = 7;

    /// <summary>What Ben has, wherever he logs in.</summary>
    private sealed record Belongings(
        int Level,
        string Name,
        int Face,
        bool IsFreeOfAds,
        LeagueType League,
        bool WantsErasure
    );

    /// <summary>Letters come from the post office, which knows the world's accounts.</summary>
    protected override bool TakesCloudTables => false;

    /// <summary>The first write fails, then the second one, and so on until there are no more.</summary>
    [Fact]
    public void One_failed_request_loses_nothing()
    {
        var expected = new Belongings(2, "Benjamin", Face, IsFreeOfAds: true, LeagueType.Silver, WantsErasure: true);
        List<string> faults = [];
        for (var write = 1; ; write++)
        {
            var (found, hasFailed) = PlayAsBen(write);
            if (found != expected)
                faults.Add($"Write {write}: {found}");
            if (!hasFailed)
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
        const int annsLevel = 6;
        Play("own");
        Sync();
        MakeAccount(ann);
        LogIn(ann);
        while (UserProfile.LastUnlockedLevel < annsLevel)
            Win(score: 300, stars: 3);
        Sync();

        Play("second");
        Sync();
        MakeAccount(ben, isSomebodyElse: true);
        Win(score: 200);
        Online.Switches.Read("fail 1 join profiles");
        LogIn(ann);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        LogIn(ben);

        foreach (var device in (string[])["third", "second"])
        {
            Play(device);
            LogIn(ann);
            Sync();
            Assert.Equal((device, annsLevel), (device, UserProfile.LastUnlockedLevel));
        }
    }

    /// <summary>Ann shares her device with Ben, who is new there.</summary>
    /// <param name="write">Which of his writes fails, from 1 on.</param>
    /// <returns>What he finds on a device of his own, and whether there was such a write.</returns>
    private (Belongings Found, bool HasFailed) PlayAsBen(int write)
    {
        var (ann, ben) = ($"ann{write}@mail.com", $"ben{write}@mail.com");
        Play($"shared {write}");
        Sync();
        MakeAccount(ann);
        LogIn(ann);
        MakeAccount(ben, isSomebodyElse: true);

        var mishap = Mishap.At(write);
        LogIn(ben);
        DoOfEverything(order: $"GPA.{write}");

        // Players change hands, and the game starts again: what has not been told yet is told now.
        LogIn(ann);
        LogIn(ben);
        PlayAgain();
        Sync();

        Play($"own {write}");
        LogIn(ben);
        Sync();
        return (FindBelongings(), mishap.HasCome);
    }

    /// <summary>All that the game tells the cloud of a player.</summary>
    /// <param name="order">Number of a purchase.</param>
    private void DoOfEverything(string order)
    {
        Win(score: 300, stars: 3);
        ChooseNameAndFace("Ben");
        ChooseNameAndFace("Benjamin");
        BuyAdRemoval(order);
        RiseToSilver();
        for (var tries = 0; !ErasureRequest.IsPending; tries++)
        {
            Assert.True(tries < MostTries, "The wish for erasure is never noted");
            ErasureRequestSender.Instance.RequestErasure(_ => { });
            Stage.Run(0.5f);
        }
    }

    private static Belongings FindBelongings() =>
        new(
            UserProfile.LastUnlockedLevel,
            PlayerName.Chosen,
            PlayerAvatar.Id,
            AdRemoval.IsOwned,
            LeagueManager.Instance.League,
            OwnRow.Number(ErasureRequest.StatusKey) == 1
        );

    private void ChooseNameAndFace(string name)
    {
        PlayerName.Choose(name);
        Settings.SetInt("AvatarID", Face);
        FaceUpload.Send(Face);
        Stage.Run(0.1f);
    }

    private static void BuyAdRemoval(string order)
    {
        Settings.Increment(ShopCounts.PurchasesKey);
        var product = ProductCatalogue.Find(AdRemoval.Sku)!;
        PurchaseUpload.Insert(new BoughtProduct(product, order, true));
    }

    private static void RiseToSilver()
    {
        Settings.SetInt("CurrentLeagueStatus", (int)LeagueType.Silver);
        LeagueInCloud.Send(LeagueType.Silver);
    }

    private void MakeAccount(string address, bool isSomebodyElse = false)
    {
        MailSignUp.SignUp(address, Secret, isSomebodyElse);
        Stage.Run(0.5f);
        ConfirmAddress(address);
    }

    /// <summary>Tries until it succeeds: the login may be what fails.</summary>
    private void LogIn(string address)
    {
        for (var tries = 0; MailAccount.Address != address; tries++)
        {
            Assert.True(tries < MostTries, $"{address} cannot log in");
            MailLogin.LogIn(address, Secret);
            Stage.Run(1);
        }
    }
}
