using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>After a login: with which progress does this device go on?</summary>
public sealed partial class DataBaseManager
{
    private const float LookUpPatience = 15;
    private const int GiftOfFirstLogin = 15;

    /// <summary>Settings key: 1 once somebody has logged in here. The first login brings coins.</summary>
    internal const string GiftTakenKey = "IsFirstTimeLoggedIn";

    /// <summary>Settings key: 1 while the first account of this device takes over its progress, and 2 after that.</summary>
    private const string FirstAccountKey = "IsDefaultLogin";

    /// <summary>The rows of the account that has logged in, the best first.</summary>
    public List<UsersProfileData> lstProfileData = [];

    /// <summary>Looks for progress of a social account.</summary>
    /// <param name="MeId">The account.</param>
    /// <param name="previousFacebookId">The one that this device had before.</param>
    public void CheckIfUserProfileExist(string MeId, string previousFacebookId)
    {
        if (WaitsForUser(() => CheckIfUserProfileExist(MeId, previousFacebookId))) return;
        Settings.SetInt(FacebookManager.LookedUpKey, 0);
        EnableCommonSync(true, LookUpPatience);
        lstProfileData.Clear();
        List<string> ended = [];
        ReadRows(AccountRows.Table, AccountRows.SocialIndex, new Row { ["FB_Id"] = MeId }, row =>
        {
            if (AccountRows.IsClosed(row)) ended.Add(row.Text("Unique_Id"));
            else lstProfileData.Add(new UsersProfileData { Unique_Id = row.Text("Unique_Id"), LastUnlockedLevel = row.Number("LastUnlockedLevel"), Gold = row.Number("Gold") });
        }, _ =>
        {
            var best = lstProfileData.OrderByDescending(one => one.LastUnlockedLevel).ThenByDescending(one => one.Gold).FirstOrDefault();
            lstProfileData.Clear();
            if (previousFacebookId == FacebookManager.DefaultId && (best is null || best.Unique_Id == UserProfile.uniqueId || !IsOfMailAccount)) FirstLogin(MeId, best);
            else if (MeId != previousFacebookId) OtherAccount(best, ended);
            else GoOn(MeId, best);
        }, _ => DisableCommonSync(false));
    }

    /// <summary>For the servers' own way of asking: the rules of the game come first.</summary>
    public void setUpAwsForPHPApi(string MeId, string previousFacebookId)
    {
        GetAllConstantsValues();
        CheckIfUserProfileExist(MeId, UserProfile.previousFacebookId);
    }

    /// <summary>What was reached here without an account becomes part of it.</summary>
    private void FirstLogin(string account, UsersProfileData? best)
    {
        if (best is not null)
        {
            Settings.SetInt(FirstAccountKey, 1);
            shouldUpdateInAppData = true;
            EndEvents();
        }
        else if (Settings.GetInt(GiftTakenKey) == 0)
        {
            UserProfile.AddCurrency(GiftOfFirstLogin, false, UserProfile.FreeGoldType, null);
        }

        GoOn(account, best);
    }

    private void GoOn(string account, UsersProfileData? best)
    {
        EndLookUp();
        SetLocalLevelsFbId(account);
        if (best is not null || UserProfile.uniqueId.Length == 0)
        {
            GetUserProfileData(best?.Unique_Id ?? "");
            return;
        }

        UpdateUserProfileData(false, null, false);
        // Nothing comes down that the player would have to wait for.
        DisableCommonSync(false);
    }

    /// <summary>Somebody else plays from now on. The one before keeps everything, here and in the cloud.</summary>
    private void OtherAccount(UsersProfileData? best, IReadOnlyList<string> ended) => UploadOnceMore(() =>
    {
        // What they left here may lie under the id of a row that has ended since: it leads on to the best one.
        var player = best?.Unique_Id ?? "";
        if (LeavingPlayer.Players is var left && !left.Contains(player)) player = ended.FirstOrDefault(left.Contains) ?? player;
        HandOver(player, best?.Gold ?? 0);
        TalLogout();
        // In the same frame, so that a game that ends here has changed hands wholly or not at all.
        EndLookUp();
        GetUserProfileData(UserProfile.uniqueId);
    });

    private void HandOver(string player, int coins)
    {
        FacebookManager.instance.isUserChanged = true;
        ClearAllLists(player, coins);
        TellUserChanged(true);
        if (player.Length == 0) RemoveCognitoId();
    }

    private static void EndLookUp()
    {
        Settings.SetInt(FacebookManager.LookedUpKey, 1);
        Settings.SetInt(GiftTakenKey, 1);
        FacebookManager.instance.ForgetBefore();
        FacebookManager.instance.GetOtherDataAfterVarification();
    }

    private static void EndEvents()
    {
        LevelGiftEventController.Instance.CallOnGiftTimerComplete();
        LevelGiftEventTimerController.Instance.StopTimer();
        TournamentController.instance.ResetTournamentData();
        StarTournamentController.Instance.ResetTournamentData();
        CandyTournamentController.Instance.ResetTournamentData();
        LevelTournamentManager.Instance.End();
        UserProfile.instance.EndTrophyTournamentEvent();
    }

    /// <summary>All that the cloud does not know of the player who leaves. Whether it arrives or not, their files stay here.</summary>
    private void UploadOnceMore(Action? then = null)
    {
        if (UserProfile.uniqueId.Length == 0)
        {
            then?.Invoke();
            return;
        }

        var report = Report() with { First = FirstProfileRow(), Write = UpdatesOf(0) };
        var levels = UserProfile.LevelDetails.ToArray();
        var saved = PlayerFiles.Current.WhenSaved();
        Online.Ask("save the player who leaves", async services =>
        {
            await saved.ConfigureAwait(false);
            var account = await new AccountRows(services.Tables).Tell(report).ConfigureAwait(false);
            await GiveLevels(services.Tables, account?.Id ?? report.Id, levels).ConfigureAwait(false);
        }, _ =>
        {
            if (this != null) then?.Invoke();
        });
    }
}
