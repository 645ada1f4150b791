namespace Pelloria.Platform;

/// <summary>
/// A small living world on this machine: the tables of the cloud, events that come and go, and 220 neighbours who play
/// too. Several programs may live in it at once. It is opened by the first request.
/// </summary>
public sealed class World : IDisposable
{
    private readonly Lock gate = new();
    private readonly WorldConnection connection;
    private readonly List<IChore> chores;
    private readonly Season season;
    private readonly Erasure erasure;

    /// <summary>Work that has failed, and that the log has heard of: each is told once.</summary>
    private readonly HashSet<string> warned = [];

    /// <summary>The present transaction erases somebody.</summary>
    private bool isErasing;

    /// <summary>Somebody was erased from the file, but not yet from the copies beside it.</summary>
    private bool hasErased;

    /// <summary>
    /// Set by <see cref="Dispose"/>, which does not wait: a request that still runs then closes the file at its end.
    /// </summary>
    private volatile bool isDisposed;

    public World(WorldOptions options)
    {
        Options = options;
        connection = new WorldConnection(options, onBroken: ForgetChores);
        Neighbours = new Neighbourhood(options);
        season = new Season(options, Neighbours);
        erasure = new Erasure(this);
        chores = [new SeedRows(options), season, new FriendsProgress(options, Neighbours), erasure];
        Letters = new Letters(Folder is { } beside ? Path.Combine(beside, "letters") : null, options);
        People = new People(this);
        Tables = new CheckedTables(new WorldTables(this));
    }

    public WorldOptions Options { get; }

    public ITables Tables { get; }

    public Letters Letters { get; }

    public People People { get; }

    internal Neighbourhood Neighbours { get; }

    /// <summary>The folder beside the file, for letters and the like; none for a world in memory.</summary>
    public string? Folder => Options.File is { } path ? Path.GetDirectoryName(Path.GetFullPath(path)) : null;

    // ---- For testers: events at any time ----

    public static IEnumerable<string> EventTables => EventTable.All.Keys;

    public IEnumerable<string> PlansOf(string table) => season.PlansOf(table);

    public void StartNow(string table, string plan) => Write(table, file =>
        {
            season.StartNow(file, plan, Options.Clock());
            return true;
        });

    /// <summary>The running event of a table ends in so many seconds.</summary>
    public void EndSoon(string table, int seconds = 60) => Write(table, file =>
        {
            season.EndAt(file, table, Options.Clock().AddSeconds(seconds), Options.Clock());
            return true;
        });

    /// <summary>
    /// For a player whose rows lie in another cloud: this world still knows their name, friends and messages.
    /// </summary>
    /// <param name="player">Whose progress it was.</param>
    /// <param name="person">Their number among friends.</param>
    public void Erase(string player, string person)
    {
        const string table = "PL_UserProfile";
        Write(table, file =>
        {
            WorldTables.Write(file, CloudTables.Find(table), new Row { ["Unique_Id"] = player, ["FB_Id"] = person });
            erasure.Erase(file, player);
            NoteErasure();
            return true;
        });
        // This read also erases the player from the copies beside the file.
        Read(table, static _ => true);
    }

    /// <summary>
    /// To be called in the transaction that erases somebody: once it is through, the copies beside the file forget
    /// them, too.
    /// </summary>
    internal void NoteErasure() => isErasing = true;

    /// <summary>Reads after what the world does by itself has been done for these tables.</summary>
    internal T Read<T>(string table, Func<WorldFile, T> work)
    {
        lock (gate)
        {
            try
            {
                BringUpToDate(table);
                return connection.Do(work);
            }
            finally
            {
                CloseIfDisposed();
            }
        }
    }

    /// <summary>As <see cref="Read"/>, for work that changes something: all of it happens, or nothing.</summary>
    internal T Write<T>(string table, Func<WorldFile, T> work)
    {
        lock (gate)
        {
            try
            {
                BringUpToDate(table);
                if (connection.Do(open => open.IsReadOnly))
                    throw new NotDoneException(Outcome.Refused, "the world's file cannot be written");
                return InTransaction(work);
            }
            finally
            {
                CloseIfDisposed();
            }
        }
    }

    /// <summary>What the world does by itself is due again.</summary>
    internal void LookAgain()
    {
        lock (gate)
            ForgetChores();
    }

    private void ForgetChores()
    {
        foreach (var chore in chores)
            chore.Forget();
    }

    private void BringUpToDate(string table)
    {
        foreach (var chore in chores)
        {
            if (!chore.IsDue(table, Options.Clock()))
                continue;
            try
            {
                InTransaction(open =>
                {
                    chore.Do(open, table, Options.Clock());
                    return true;
                });
            }
            catch (NotDoneException e) when (connection.IsOpen)
            {
                // What stands in the tables can still be read. The chore was taken back, so the next request tries it
                // again.
                chore.Forget();
                if (warned.Add(chore.GetType().Name))
                    Options.Log($"{chore.GetType().Name}: {e.Message}");
                // Another program holds the file: the other chores would wait as long as this one.
                if (e.Outcome == Outcome.Unreachable)
                    break;
            }
        }

        if (hasErased)
            EraseFromCopies();
    }

    /// <summary>Removes whoever was erased from the copies beside the file, too.</summary>
    private void EraseFromCopies()
    {
        try
        {
            connection.UpdateCopies();
            hasErased = false;
        }
        catch (Exception e) when (e is NotDoneException or IOException or UnauthorizedAccessException)
        {
            // The next request tries this again, too.
            if (warned.Add(nameof(EraseFromCopies)))
                Options.Log($"Somebody who was erased is still known beside the world's file: {e.Message}");
        }
    }

    private T InTransaction<T>(Func<WorldFile, T> work)
    {
        var result = connection.DoInTransaction(open =>
        {
            isErasing = false;
            return work(open);
        });
        hasErased |= isErasing;
        return result;
    }

    /// <summary>
    /// Does not wait for a request that another program holds up: it closes the file itself once it is through.
    /// </summary>
    public void Dispose()
    {
        isDisposed = true;
        if (!gate.TryEnter())
            return;
        try
        {
            CloseIfDisposed();
        }
        finally
        {
            gate.Exit();
        }
    }

    private void CloseIfDisposed()
    {
        if (isDisposed)
            connection.Close();
    }
}
