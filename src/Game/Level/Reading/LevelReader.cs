using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds the document of the current level, and lets <see cref="LevelBuilder"/> build the board from it. The reader
/// works once, and is removed when the board stands.
/// </summary>
public sealed class LevelReader : Component
{
    /// <summary>
    /// Seconds until the reader is removed. <see cref="LevelController.FinishBoard"/> still needs it a frame later.
    /// </summary>
    private const float RemovalDelay = 0.3f;

    /// <summary>Where the document comes from. Null until it has been chosen.</summary>
    private LevelSource? source;

    public static LevelReader? Instance { get; private set; }

    /// <summary>Null until the document has been read.</summary>
    internal LevelBuilder? Builder { get; private set; }

    protected override void OnCreate() => Instance = this;

    /// <summary>
    /// Builds the board of the current level in one go. If anything is wrong with the document, it throws a
    /// <see cref="LevelException"/>, and whoever has started the level removes what is there of it.
    /// </summary>
    public void ReadLevel()
    {
        // This object belongs to the screen and stays for the next level, which may not set a scale of its own.
        Object.LocalScale = Vector3.One;
        var (board, screen) = (Board.Instance!, LevelScreen.Instance!);
        Run("record of the attempt", () => AttemptStart.Record(board));
        // Ghosts look different in each attempt.
        Run("look of the ghosts", GhostFigure.ChangeLook);
        Run("level document", () => Builder = new LevelBuilder(board, screen, OpenDocument(board, screen)));
        foreach (var (name, step) in Builder!.Steps)
            Run(name, step);
        Run("place of the board", () => ShowBoard(board));
    }

    /// <summary>
    /// Runs a step of the reading. If it fails in a way that nobody has foreseen, the level is faulty.
    /// </summary>
    /// <param name="step">Names the step in the message about that.</param>
    private static void Run(string step, Action run)
    {
        try
        {
            run();
        }
        catch (Exception e) when (e is not LevelException)
        {
            throw new LevelException(step, e.Message, e);
        }
    }

    private LevelDocument OpenDocument(Board board, LevelScreen screen)
    {
        source = LevelSource.ForCurrentLevel();
        // Messages need the name of the level, and the player's records its form.
        screen.SetSource(source);
        if (source.Document is not { Root: not null } found)
            throw new LevelException(
                GameEditor.IsMakingLevels ? $"Level-{EditedLevel.FullName}" : LevelSource.CurrentName,
                "there is no document that can be read"
            );
        return board.Document = new LevelDocument(found);
    }

    /// <summary>
    /// Puts the board in its place, and tells everybody that the level has started. Only then does it cost something.
    /// </summary>
    private void ShowBoard(Board board)
    {
        // The board runs this routine, as the reader is removed below.
        board.StartRoutine(board.BeltLight.RunForever());
        var root = LevelController.Instance!.BoardRoot!;
        BoardStartPlace.Set(board, root, holder: Object);
        DecorateIntroLevel();
        root.SetActive(true);
        GameEvents.LevelStarted(new StartedLevel(UserProfile.CurrentLevel, UserProfile.PlayedEventName));
        Destroy(this, RemovalDelay);
    }

    private static void DecorateIntroLevel()
    {
        // The decoration of an earlier level may still be there.
        IntroDecoration.Remove();
        if (LevelScreen.IsIntroLevel)
            IntroDecoration.Add();
    }

    /// <summary>The level turned out to be faulty. The next try gets another form of it, if there is one.</summary>
    internal void MarkFaulty()
    {
        if (source is not null)
            LevelForms.MarkFaulty(source);
    }
}
