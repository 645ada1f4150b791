using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>After a login: with which progress does this device go on?</summary>
public sealed partial class CloudGateway
{
    private const float LookUpTimeout = 15;
    private const int GiftOfFirstLogin = 15;

    /// <summary>Settings key: 1 once somebody has logged in here. The first login brings coins.</summary>
    internal const string GiftTakenKey = "IsFirstTimeLoggedIn";

    /// <summary>Settings key: 1 while the first account of this device takes over its progress, and 2 after that.</summary>
    private const string FirstAccountKey = "IsDefaultLogin";

    /// <summary>Looks for progress of a social account. Nothing changes here before the answer has come, and then everything does in one frame.</summary>
    /// <param name="account">The account.</param>
    /// <param name="previousFacebookId">The one that this device had before.</param>
    public void FindSocialAccount(string account, string previousFacebookId)
    {
        if (WaitsForUser(() => FindSocialAccount(account, previousFacebookId))) return;
        logins++;
        // Who is logged in already does not wait for it.
        if (!FacebookManager.Instance.IsLoggedIn()) WaitForLogin();
        // Without theirs, whoever leaves could not be found again.
        if (WaitsForId(() => FindSocialAccount(account, previousFacebookId), IfSameLogin<RequestStatus>(_ => FailLogin()))) return;
        var here = PlayersHere();
        Online.Ask("look up PL_UserProfile", async services =>
        {
            var rows = await RowsOf(services.Tables, AccountRows.Table, new Row { ["FB_Id"] = account }, AccountRows.SocialIndex).ConfigureAwait(false);
            return await Follow(services, AccountRows.LastOf(rows), here).ConfigureAwait(false);
        }, IfSameLogin<Answer<FoundAccount>>(answer =>
        {
            if (answer.Value is { } found) TakeSocialAccount(account, previousFacebookId, found);
            else FailLogin();
        }));
    }

    /// <summary>Once the player has said who they are: a level that they begin now could be lost with the answer.</summary>
    internal void WaitForLogin()
    {
        if (Constants.IsCloudEnabled) BeginWait(LoginWait, true, LookUpTimeout);
    }

    /// <summary>There is no connection, and nothing has changed.</summary>
    internal void FailLogin()
    {
        EndWait(LoginWait, false);
        FacebookManager.Instance.EndLogin(false);
    }

    /// <summary>How many logins have begun since the start.</summary>
    private int logins;

    /// <summary>Whoever taps twice has two logins on their way: the last one counts.</summary>
    internal Action<T> IfSameLogin<T>(Action<T> then)
    {
        var begun = logins;
        return IfSamePlayer<T>(answer =>
        {
            if (begun == logins) then(answer);
        });
    }

    /// <summary>Another one begins, or the player was told that there is no connection: a late answer must not log anybody in.</summary>
    internal void GiveUpLogin()
    {
        logins++;
        EndWait(LoginWait, false);
    }

    /// <param name="Player">Their id; if they have left something on this device, the one under which it lies.</param>
    /// <param name="State">What is known of them.</param>
    /// <param name="Row">Where the account ends. It may have several, and this one has come furthest.</param>
    private sealed record FoundAccount(string Player, AccountState State, Row? Row)
    {
        /// <summary>With a full disk the cloud hears nothing of a guest who plays here, and they can't leave.</summary>
        public bool MayTakeOver { get; init; } = true;
    }

    /// <summary>What a login has to know of this device.</summary>
    /// <param name="Present">Who plays here.</param>
    /// <param name="Left">Who has left something here.</param>
    /// <param name="SaveGuest">Tells the cloud all of a guest who plays here. They could never come back for it.</param>
    private sealed record DevicePlayers(KnownRows Present, IReadOnlyList<KnownRows> Left, Func<Services, Task<bool>>? SaveGuest);

    private DevicePlayers PlayersHere() => new(KnownRows.Current, PlayerArchive.Players, NextPlayers.IsGuest ? SaveWhoLeaves() : null);

    /// <summary>Where an account leads. If anything of it leads to somebody here, it is them.</summary>
    /// <param name="services">The cloud.</param>
    /// <param name="ids">As somebody wrote them down: any of these rows may have ended since.</param>
    /// <param name="here">Who is known on this device.</param>
    private static async Task<FoundAccount> Follow(Services services, IReadOnlyList<string> ids, DevicePlayers here)
    {
        // Nobody here can be found by a new name: looking up each of them would take a slow cloud too long.
        if (ids.Count == 0) return new FoundAccount("", AccountState.New, null);
        var rows = new AccountRows(services.Tables);
        List<Row> ends = [];
        foreach (var id in ids)
            if (await rows.FindRow(id).ConfigureAwait(false) is { } end) ends.Add(end);
        var best = ends.OrderByDescending(row => row.Number("LastUnlockedLevel")).ThenByDescending(row => row.Number("Gold")).FirstOrDefault();
        var player = best?.Text(IdColumn) ?? ids[0];
        string[] all = [player, .. ids, .. ends.Select(row => row.Text(IdColumn))];
        if (await rows.FindAmong([here.Present], all).ConfigureAwait(false) is not null) return new FoundAccount(player, AccountState.Present, best);
        if (await rows.FindAmong(here.Left, all).ConfigureAwait(false) is not { } known) return new FoundAccount(player, best is null ? AccountState.New : AccountState.Known, best);
        return new FoundAccount(known, AccountState.Left, best) { MayTakeOver = here.SaveGuest is not { } save || await save(services).ConfigureAwait(false) };
    }

    /// <summary>For the servers' own way of asking: the rules of the game come first.</summary>
    public void FindSocialAccountByServer(string account)
    {
        FetchConstants();
        FindSocialAccount(account, UserProfile.PreviousFacebookId);
    }

    /// <param name="account">The social account that logs in.</param>
    /// <param name="before">The one that was here.</param>
    /// <param name="found">Where it leads.</param>
    private void TakeSocialAccount(string account, string before, FoundAccount found)
    {
        var social = FacebookManager.Instance;
        // The account that was here before: if its player has several rows, they become one.
        var next = account == before ? NextPlayer.Same : NextPlayers.After(found.State);
        if (next == NextPlayer.Returns || (next == NextPlayer.Asked && IsSomebodyElse))
        {
            if (!SwitchPlayer(found, found.Row?.Number("Gold") ?? 0, NoteLogin))
            {
                social.EndLogin(false);
                return;
            }

            // What they left here may be behind: versions before this one could give a social account two roads.
            if (found.Row is { } furthest) KnownRows.NoteJoining(furthest.Text(IdColumn));
            EndLogin(true);
            return;
        }

        var isFirst = found.State == AccountState.New && Settings.GetInt(GiftTakenKey) == 0;
        social.Enter();
        if (next == NextPlayer.Joins)
        {
            Settings.SetInt(FirstAccountKey, 1);
            // The account's own go on.
            if (found.Row?.Number("LastUnlockedLevel") > UserProfile.LastUnlockedLevel) EndEvents();
        }

        if (isFirst) UserProfile.AddCoins(GiftOfFirstLogin, source: UserProfile.FreeCoinsSource);
        SetFacebookIdOfLevels(account);
        if (found.Row is { } row) KnownRows.NoteJoining(row.Text(IdColumn));
        EndLogin(found.Row is not null);
        if (isFirst) FacebookLoginWindow.TellGift(GiftOfFirstLogin);

        void NoteLogin()
        {
            social.Enter();
            LogOutOfMailAccount();
            LastMail = None;
        }
    }

    /// <summary>Who comes with a new social account is asked where it can be the one who plays here: without any, and logged in by e-mail.</summary>
    internal static bool IsSomebodyElse => FacebookManager.Instance.MyId != FacebookManager.DefaultId || UserProfile.UserEmail == None || FacebookManager.Instance.IsSomebodyElse;

    private void EndLogin(bool hasRow)
    {
        Settings.SetInt(GiftTakenKey, 1);
        FacebookManager.Instance.EndLogin(true);
        if (hasRow) BeginSync(UserProfile.PlayerId);
        else
        {
            UpdateProfile();
            // Nothing comes down that the player would have to wait for.
            EndWait(LoginWait, false);
        }

        CatchUp.SeeLoginThrough();
    }

    /// <summary>
    /// Somebody else plays from now on. The one before keeps everything, here and in the cloud. All in one frame, so that a game that ends
    /// here has changed hands wholly or not at all.
    /// </summary>
    /// <param name="found">Who comes.</param>
    /// <param name="coins">Theirs, as far as the cloud has told.</param>
    /// <param name="note">Writes down which account is logged in.</param>
    /// <returns>False if what lies here cannot be kept, or stays with whoever comes: then nothing has changed.</returns>
    private bool SwitchPlayer(FoundAccount found, int coins, Action note)
    {
        // First: what closes may still pay whoever has opened it.
        ScreenStack.Instance.CloseAllBut(LoginGate.Connection);
        UploadOnceMore();
        var (guest, isGuest) = (UserProfile.PlayerId, NextPlayers.IsGuest);
        var isKept = found.MayTakeOver && PlayerArchive.KeepFiles(guest);
        // Also of whoever returns: they would become whoever was here first, if the settings with theirs are ever lost.
        if (!isKept || !ForgetPlayerId())
        {
            if (isKept) PlayerArchive.Forget(guest);
            EndWait(LoginWait, false);
            // It speaks of a login that has worked.
            ScreenStack.Instance.CloseAllBut("");
            ScreenStack.Instance.ShowMessage("txt_error", "msg_savingStopped", true);
            return false;
        }

        note();
        LoadPlayer(found.Player, coins);
        // The cloud may take its time, or not answer at all.
        DrawRoad(true);
        if (isGuest) KnownRows.NoteJoining(guest);
        TellUserChanged(true);
        return true;
    }

    private static void EndEvents()
    {
        LevelGiftEventController.Instance.ForgetEvent();
        LevelGiftEventClock.Instance.StopTimer();
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
        GhostTournamentController.Instance.ResetTournament();
        LevelTournamentManager.Instance.End();
        TrophyTournamentManager.Instance.Forget();
    }

    /// <summary>All that the cloud does not know of the player who leaves. Whether it arrives or not, their files stay here.</summary>
    private void UploadOnceMore() => Online.Ask("save the player who leaves", SaveWhoLeaves(), isWrite: true);

    /// <summary>What is to be told is taken now. Ends with false if nothing was told.</summary>
    private Func<Services, Task<bool>> SaveWhoLeaves()
    {
        // What is to be erased must not be told again.
        if (UserProfile.PlayerId.Length == 0 || ErasureRequest.IsDue) return static _ => Task.FromResult(true);
        var report = CountAndReport() with { NewRow = FirstProfileRow(), Updates = TakeUpdates() };
        var levels = UserProfile.LevelRecords.ToArray();
        // The rest waits for their return. By e-mail they return only by this, unless an account that is still to be joined leads to more than lies
        // here; and a guest, who never returns, takes along what they have bought.
        var notes = PendingChanges.Where(one => one.Table == PurchaseTable || (one.Table == MailTable && KnownRows.Current.Joining.Count == 0)).ToArray();
        var saved = PlayerFiles.Current.WhenSaved();
        return async services =>
        {
            // What is not on disk may be forgotten here, and nobody can leave then.
            if (!await saved.ConfigureAwait(false)) return false;
            var rows = new AccountRows(services.Tables);
            var player = (await rows.Sync(report).ConfigureAwait(false))?.Id ?? report.Id;
            await GiveLevels(services.Tables, player, levels).ConfigureAwait(false);
            foreach (var note in notes)
            {
                if (await note.Upload(services.Tables, player).ConfigureAwait(false) is not { } other) continue;
                await rows.Join(report, other).ConfigureAwait(false);
                await note.Upload(services.Tables, player).ConfigureAwait(false);
            }

            return true;
        };
    }
}
