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

    /// <summary>Looks for progress of a social account.</summary>
    /// <param name="MeId">The account.</param>
    /// <param name="previousFacebookId">The one that this device had before.</param>
    public void CheckIfUserProfileExist(string MeId, string previousFacebookId)
    {
        if (WaitsForUser(() => CheckIfUserProfileExist(MeId, previousFacebookId))) return;
        Settings.SetInt(FacebookManager.LookedUpKey, 0);
        EnableCommonSync(LoginWait, true, LookUpPatience);
        List<UsersProfileData> found = [];
        List<string> ended = [];
        ReadRows(AccountRows.Table, AccountRows.SocialIndex, new Row { ["FB_Id"] = MeId }, row =>
        {
            if (AccountRows.IsClosed(row)) ended.Add(row.Text("Unique_Id"));
            else found.Add(new UsersProfileData { Unique_Id = row.Text("Unique_Id"), LastUnlockedLevel = row.Number("LastUnlockedLevel"), Gold = row.Number("Gold") });
        }, ForLogin<int>(_ =>
        {
            var best = found.OrderByDescending(one => one.LastUnlockedLevel).ThenByDescending(one => one.Gold).FirstOrDefault();
            // The face that was here before: if its player has several rows, they become one.
            if (MeId == previousFacebookId) GoOn(MeId, best?.Unique_Id ?? "");
            else Follow(best?.Unique_Id ?? ended.FirstOrDefault() ?? "", ForLogin<Lead>(lead => TakeFace(MeId, previousFacebookId, lead, best)));
        }), ForLogin<Outcome>(_ => EndWithoutAnswer()));
    }

    /// <summary>
    /// Nobody can say whose progress the account leads to. Whoever has logged in must not play on with another player's for long: after
    /// the last try they have to log in again. A guest's joins theirs in any case.
    /// </summary>
    private void EndWithoutAnswer()
    {
        DisableCommonSync(LoginWait, false);
        var social = FacebookManager.instance;
        if (CatchUp.LooksUpAgain || !social.isUserLoggedIn() || !social.IsChanging || NextPlayers.IsGuest) return;
        // It still says that all went well.
        StackManager.instance.Close(FriendsDoor.Connection);
        social.TakeBackLogin();
        StackManager.instance.ShowMessage("txt_error", "msg_internet", true);
    }

    /// <summary>How many logins have come to their end since the start.</summary>
    private int logins;

    /// <summary>Whoever taps twice has two logins on their way: what was true when the second began no longer holds once the first has ended.</summary>
    private Action<T> ForLogin<T>(Action<T> then)
    {
        var (asked, account) = (logins, FacebookManager.instance.MeId);
        return ForPlayer<T>(answer =>
        {
            if (asked == logins && account == FacebookManager.instance.MeId) then(answer);
        });
    }

    /// <param name="Player">Their id; if they have left something on this device, the one under which it lies.</param>
    private sealed record Lead(string Player, AccountState State);

    /// <summary>Where an account leads. Any row may have ended since its id was written down.</summary>
    private static async Task<Lead> Follow(AccountRows rows, string id, string present, IReadOnlyList<string> left)
    {
        if (id.Length == 0) return new Lead("", AccountState.New);
        if (id == present) return new Lead(id, AccountState.Present);
        var player = await rows.Find(id).ConfigureAwait(false);
        if (player is not null && present.Length > 0 && player == await rows.Find(present).ConfigureAwait(false)) return new Lead(player, AccountState.Present);
        return await rows.FindAmong(left, player ?? id).ConfigureAwait(false) is { } known ? new Lead(known, AccountState.Left)
            : player is null ? new Lead(id, AccountState.New) : new Lead(player, AccountState.Known);
    }

    private void Follow(string id, Action<Lead> then)
    {
        if (id.Length == 0 && (NextPlayers.IsGuest || UserProfile.uniqueId.Length > 0))
        {
            then(new Lead("", AccountState.New));
            return;
        }

        // Without theirs, whoever leaves could not be found again.
        if (WaitsForId(() => Follow(id, then), ForLogin<RequestStatus>(_ => EndWithoutAnswer()))) return;
        var (present, left) = (UserProfile.uniqueId, LeavingPlayer.Players);
        Online.Ask("see where the account leads", services => Follow(new AccountRows(services.Tables), id, present, left), ForLogin<Answer<Lead>>(answer =>
        {
            if (answer.Value is { } lead) then(lead);
            else EndWithoutAnswer();
        }));
    }

    /// <summary>For the servers' own way of asking: the rules of the game come first.</summary>
    public void setUpAwsForPHPApi(string MeId, string previousFacebookId)
    {
        GetAllConstantsValues();
        CheckIfUserProfileExist(MeId, UserProfile.previousFacebookId);
    }

    /// <param name="account">The face that has logged in.</param>
    /// <param name="before">The one that was here.</param>
    /// <param name="lead">Where it leads.</param>
    /// <param name="best">Its best row, if the cloud has one.</param>
    private void TakeFace(string account, string before, Lead lead, UsersProfileData? best)
    {
        var next = NextPlayers.After(lead.State);
        if (next == NextPlayer.Returns || (next == NextPlayer.Asked && IsSomebodyElse(before)))
        {
            UploadOnceMore(ForLogin<bool>(_ =>
            {
                if (!HandOver(lead.Player, best?.Gold ?? 0, TalLogout))
                {
                    FacebookManager.instance.TakeBackLogin();
                    return;
                }

                EndLookUp();
                GetUserProfileData(UserProfile.uniqueId);
            }));
            return;
        }

        if (next == NextPlayer.Joins)
        {
            Settings.SetInt(FirstAccountKey, 1);
            // The account's own go on.
            if (best?.LastUnlockedLevel > UserProfile.LastUnlokedLevel) EndEvents();
        }
        else if (lead.State == AccountState.New && Settings.GetInt(GiftTakenKey) == 0)
        {
            UserProfile.AddCurrency(GiftOfFirstLogin, goldType: UserProfile.FreeGoldType);
            LoginToFacebook.TellGift(GiftOfFirstLogin);
        }

        GoOn(account, best?.Unique_Id ?? "");
    }

    /// <summary>Who comes with a new face is asked where it can be the one who plays here: without a face, and logged in by e-mail.</summary>
    internal static bool IsSomebodyElse(string before) => before != FacebookManager.DefaultId || UserProfile.UserEmailId == None || FacebookManager.IsSomebodyElse;

    private void GoOn(string account, string row)
    {
        EndLookUp();
        SetLocalLevelsFbId(account);
        if (row.Length > 0 || UserProfile.uniqueId.Length == 0)
        {
            GetUserProfileData(row);
            return;
        }

        UpdateUserProfileData();
        // Nothing comes down that the player would have to wait for.
        DisableCommonSync(LoginWait, false);
    }

    /// <summary>
    /// Somebody else plays from now on. The one before keeps everything, here and in the cloud. All in one frame, so that a game that ends
    /// here has changed hands wholly or not at all.
    /// </summary>
    /// <param name="player">Who comes; empty for somebody new.</param>
    /// <param name="coins">Theirs, as far as the cloud has told.</param>
    /// <param name="note">Writes down which account is logged in.</param>
    /// <returns>False if what lies here cannot be kept, or stays with whoever comes: then nothing has changed.</returns>
    private bool HandOver(string player, int coins, Action note)
    {
        // First: what closes may still pay whoever has opened it.
        StackManager.instance.CloseAllBut(FriendsDoor.Connection);
        var (guest, isGuest) = (UserProfile.uniqueId, NextPlayers.IsGuest);
        var isKept = LeavingPlayer.KeepFiles(guest);
        // Also of whoever returns: they would become whoever was here first, if the settings with theirs are ever lost.
        if (!isKept || !RemoveCognitoId())
        {
            if (isKept) LeavingPlayer.Forget(guest);
            DisableCommonSync(LoginWait, false);
            // It speaks of a login that has worked.
            StackManager.instance.CloseAllBut("");
            StackManager.instance.ShowMessage("txt_error", "msg_savingStopped", true);
            return false;
        }

        note();
        FacebookManager.instance.isUserChanged = true;
        ClearAllLists(player, coins);
        // The cloud may take its time, or not answer at all.
        DrawRoad(true);
        if (isGuest) Settings.SetText(JoiningKey, guest);
        TellUserChanged(true);
        return true;
    }

    private void EndLookUp()
    {
        logins++;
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
    private void UploadOnceMore(Action<bool>? then = null)
    {
        // What is to be erased must not be told again.
        if (UserProfile.uniqueId.Length == 0 || ErasureRequest.IsDue)
        {
            then?.Invoke(true);
            return;
        }

        var report = Report() with { First = FirstProfileRow(), Write = UpdatesOf(0) };
        var levels = UserProfile.LevelDetails.ToArray();
        // The rest waits for their return, and by e-mail they return only by this. An account that is still to be joined leads to more than lies here.
        var ways = Settings.Has(JoiningKey) ? [] : StillToTell.Where(one => one.Table == MailTable).ToArray();
        var saved = PlayerFiles.Current.WhenSaved();
        Online.Ask("save the player who leaves", async services =>
        {
            await saved.ConfigureAwait(false);
            var player = (await new AccountRows(services.Tables).Tell(report).ConfigureAwait(false))?.Id ?? report.Id;
            await GiveLevels(services.Tables, player, levels).ConfigureAwait(false);
            foreach (var way in ways) await way.Tell(services.Tables, player).ConfigureAwait(false);
        }, answer => then?.Invoke(answer.IsDone));
    }
}
