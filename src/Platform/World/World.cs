namespace Pelloria.Platform;

/// <summary>
/// Stands in for the cloud on this machine. It is a small living world: it has the cloud's tables, events that come and
/// go, and neighbours who play, too. All of it is kept in one file, which the first request opens, and which
/// several programs may use at once.
/// </summary>
public sealed class World : IDisposable
{
    private readonly Lock gate = new();
    private readonly WorldConnection connection;
    private readonly BackupErasure backupErasure;
    private readonly WorldChores chores;
    private readonly Erasure erasure;

    private volatile bool isDisposed;

    public World(WorldOptions options)
    {
        Options = options;
        connection = new WorldConnection(options, onBroken: MakeAllChoresDue);
        backupErasure = new BackupErasure(connection, options.Log);

        // What happens by itself. The parts that get this world only keep it for later: nothing is asked of it before
        // the first request.
        Neighbours = new Neighbourhood(options);
        var season = new Season(options, Neighbours);
        erasure = new Erasure(this);
        IChore[] work =
        [
            new SeedRows(options),
            season,
            new FriendsProgress(options, Neighbours),
            new ScheduledErasures(this, erasure),
        ];
        chores = new WorldChores(options, connection, backupErasure, work);

        // What the game asks for.
        Tables = new CheckedTables(new WorldTables(this));
        Letters = new Letters(Folder is { } beside ? Path.Combine(beside, "letters") : null, options);
        People = new People(this);
        Requests = new FriendRequests(this);
        Events = new EventStarter(this, season);
    }

    public WorldOptions Options { get; }

    public ITables Tables { get; }

    public Letters Letters { get; }

    public People People { get; }

    public FriendRequests Requests { get; }

    public EventStarter Events { get; }

    internal Neighbourhood Neighbours { get; }

    /// <summary>
    /// The folder in which the file lies, and letters and the like beside it; none for a world in memory.
    /// </summary>
    public string? Folder => Options.File is { } path ? Path.GetDirectoryName(Path.GetFullPath(path)) : null;

    /// <summary>
    /// Erases a player whose rows lie in a real cloud. This world still knows their name, friends and messages.
    /// </summary>
    /// <param name="player">Whose progress it was.</param>
    /// <param name="person">Their number among friends.</param>
    public void Erase(string player, string person)
    {
        Write(PlayerRows.Table, file =>
        {
            erasure.Erase(file, player, person);
            OnErased();
        });
        // The next request would do so, but may not come for long.
        RunInTurn(() =>
        {
            backupErasure.UpdateIfOutdated();
            return true;
        });
    }

    /// <summary>
    /// To be called in the transaction that erases somebody: once it is through, the copies beside the file forget
    /// them, too.
    /// </summary>
    internal void OnErased() => backupErasure.OnErased();

    /// <summary>
    /// Reads from the world's file. Before that, the world does what is due by itself, such as the beginning of an
    /// event.
    /// </summary>
    /// <param name="table">What is read, so that only chores for it are done.</param>
    internal T Read<T>(string table, Func<WorldFile, T> work) =>
        RunInTurn(() =>
        {
            chores.RunDueChores(table);
            return connection.Do(work);
        });

    /// <summary>As <see cref="Read"/>, for work that changes something: all of it happens, or nothing.</summary>
    internal T Write<T>(string table, Func<WorldFile, T> work) =>
        RunInTurn(() =>
        {
            chores.RunDueChores(table);
            if (connection.Do(open => open.IsReadOnly))
                throw new RequestFailedException(Outcome.Refused, "the world's file cannot be written");
            return backupErasure.DoInTransaction(work);
        });

    internal void Write(string table, Action<WorldFile> work)
    {
        Write(table, WorkAndReturn);

        bool WorkAndReturn(WorldFile file)
        {
            work(file);
            return true;
        }
    }

    /// <summary>Does one request after the other. The last one closes the file of a disposed world.</summary>
    private T RunInTurn<T>(Func<T> request)
    {
        lock (gate)
        {
            try
            {
                return request();
            }
            finally
            {
                CloseIfDisposed();
            }
        }
    }

    /// <summary>
    /// All that the world does by itself is due, even if its time has not come yet. Each chore is done with the next
    /// request for a table that it is about.
    /// </summary>
    internal void MakeAllChoresDue()
    {
        lock (gate)
            chores.Reset();
    }

    /// <summary>
    /// Closes the file, but does not wait for a request that another program holds up: that closes it at its end.
    /// </summary>
    public void Dispose()
    {
        isDisposed = true;
        var doesRequestRun = !gate.TryEnter();
        if (doesRequestRun)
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
