using System.Collections.Concurrent;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>
/// Base of tests that need a scene: one stage for each test, stepped by hand, with fresh static state.
/// </summary>
public abstract class StageTest : IDisposable
{
    static StageTest()
    {
        // Whatever the developer's language, the game speaks English here.
        DeviceLanguage.Name = "";
        // The game forces to the disk what must not be lost; nothing here has to outlive its test.
        if (Directory.Exists("/dev/shm"))
            Environment.SetEnvironmentVariable("TMPDIR", "/dev/shm");
        // Passwords are hashed slowly on purpose, but not by tests.
        Passwords.Rounds = 1;
        // The next line remembers this for all tests: see tests/plans.
        InventedWorld.Plans = Path.Combine(AppContext.BaseDirectory, "plans");
        StaticState.Watch(typeof(GameSwitches).Assembly);
        Templates.RegisterComponents(typeof(GameSwitches).Assembly);
    }

    /// <summary>Runs the static constructor, for tests that make their own stages.</summary>
    public static void SetUp() { }

    protected StageTest()
        : this(StageOptions.Test) { }

    protected StageTest(StageOptions options)
    {
        Stage = new Stage(options);
        Log.Written += NoteStuck;
        Log.Written += NoteWarning;
    }

    protected Stage Stage { get; set; }

    private string? stuck;

    /// <summary>Threads of the game write into the log, too.</summary>
    private readonly ConcurrentQueue<string> warnings = [];

    /// <summary>
    /// What the game has warned of since the test began, with a line for each. It may say why a test fails.
    /// </summary>
    protected string Warnings => string.Join('\n', warnings.Distinct());

    public virtual void Dispose()
    {
        Log.Written -= NoteStuck;
        Log.Written -= NoteWarning;
        Stage.Dispose();
        GC.SuppressFinalize(this);
        Assert.Null(stuck);
    }

    /// <summary>The game saves itself when somebody forgets to open the input. No test may need that.</summary>
    protected void NoteStuck(LogLevel level, string text)
    {
        if (text.StartsWith(StuckInputGuard.StayedShut, StringComparison.Ordinal))
            stuck ??= text;
    }

    private void NoteWarning(LogLevel level, string text)
    {
        if (level >= LogLevel.Warning)
            warnings.Enqueue(text);
    }

    /// <summary>
    /// A stage that has ended waits only so long for the last writers, and on a busy machine one may come later still.
    /// </summary>
    protected static void DeleteFolder(string folder)
    {
        for (var tries = 50; ; tries--)
        {
            try
            {
                if (Directory.Exists(folder))
                    Directory.Delete(folder, true);
                return;
            }
            catch (IOException) when (tries > 0)
            {
                Thread.Sleep(100);
            }
        }
    }
}
