using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One level without the screens around it and without their time: for tests, and for the list of what was read.</summary>
public sealed class LevelScene : Component
{
    /// <summary>Begins the line of a <see cref="Dump"/> that says what is wrong.</summary>
    public const string FaultMark = "\nFAULT ";

    /// <summary>Whether the level begins with its lesson.</summary>
    public bool HasLesson = true;

    /// <param name="wanted">The number of a level, or a file.</param>
    public static void Open(string wanted, bool hasLesson = true)
    {
        Choose(wanted);
        var view = Templates.Load("Scenes/LevelView")!.Spawn();
        view.Add<LevelScene>().HasLesson = hasLesson;
    }

    /// <summary>Builds the level and tells everything that was read. The text ends with the fault if there is one.</summary>
    public static string Dump(string wanted)
    {
        Choose(wanted);
        var view = Templates.Load("Scenes/LevelView")!.Spawn();
        var fault = Build(view);
        return WriteDifficulty(view, UserProfile.CurrentLevel) + LevelDump.Write() + (fault is null ? "" : FaultMark[1..] + fault + "\n");
    }

    /// <summary>Builds a level and removes it at once, for those who have just written it.</summary>
    /// <returns>Why the game cannot open it; null if it can.</returns>
    public static string? FindFault(string name, string document)
    {
        var (given, hadProfile, couldInput) = (LevelReader.GivenDocument, UserProfile.Instance != null, InputController.IsInputEnabled);
        LevelReader.GivenDocument = (name, document);
        var view = Templates.Load("Scenes/LevelView")!.Spawn();
        try
        {
            return Build(view);
        }
        finally
        {
            Destroy(view);
            if (!hadProfile && UserProfile.Instance != null) Destroy(UserProfile.Instance.Object);
            LevelReader.GivenDocument = given;
            // The level's screen shuts it until the board has come in.
            if (couldInput) InputController.Instance.EnableInput();
        }
    }

    /// <summary>How hard the level is meant to be.</summary>
    private static string WriteDifficulty(SceneObject view, int level) =>
        string.Create(CultureInfo.InvariantCulture, $"level {level}: {view.Add<DifficultyLookup>().GetLevelDifficulty(level)}\n");

    /// <summary>A file named like a level of the game is played as that level.</summary>
    public static void Choose(string wanted)
    {
        LevelReader.GivenDocument = null;
        if (int.TryParse(wanted, CultureInfo.InvariantCulture, out var number))
        {
            UserProfile.SetCurrentLevel(number);
            return;
        }

        if (!File.Exists(wanted)) throw new FormatException($"There is no level {wanted}");
        var name = Path.GetFileNameWithoutExtension(wanted);
        LevelReader.GivenDocument = (name, File.ReadAllText(wanted));
        UserProfile.SetCurrentLevel(int.TryParse(name.Replace("Level-", ""), CultureInfo.InvariantCulture, out number) ? number : 1);
    }

    /// <returns>What is wrong with the level.</returns>
    private static string? Build(SceneObject view)
    {
        if (UserProfile.Instance == null) new SceneObject(nameof(UserProfile)).Add<UserProfile>();
        var panel = LevelScreen.Instance!.LevelRoot!;
        panel.Add<LevelController>().TakeBoard();
        panel.Add<Board>();
        try
        {
            panel.Add<HintFinder>();
            panel.Add<LevelReader>().ReadLevel();
            LevelController.Instance!.JoinCells();
            return null;
        }
        catch (LevelException fault)
        {
            return fault.Message;
        }
        finally
        {
            // The start of a level would let the board slide in.
            LevelController.Instance!.BoardRoot!.LocalPosition = Vector3.Zero;
            view.Require("GamePlay/name").Require<TextView>().Text = LevelScreen.Instance!.LevelName;
        }
    }

    protected override void OnStart()
    {
        if (Build(Object) is { } fault)
        {
            Log.Error(fault);
            Object.Require("GamePlay/name").Require<TextView>().Text = fault;
            return;
        }

        var screen = LevelScreen.Instance!;
        ScreenStack.Instance.PushScreen(screen.Object);
        screen.Object.GetOrAdd<BoardInput>();
        screen.EndOpening();
        Constants.OfferLessons(HasLesson);
        var board = Board.Instance!;
        board.CancelCalls(nameof(board.SetUp));
        board.SetUp();
        board.ChooseLesson();
        LevelController.Instance!.StartRoutine(board.StartPlay());
    }
}
