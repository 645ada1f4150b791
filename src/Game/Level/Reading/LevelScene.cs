using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays one level by itself, without map, menus and waiting times, for tests and for the program's command line.
/// <see cref="LevelTrial"/> only builds one.
/// </summary>
public sealed class LevelScene : Component
{
    /// <summary>The text in the view with the name of the level, or what is wrong with it.</summary>
    private const string NameLabel = "GamePlay/name";

    /// <summary>Whether the level begins with its lesson.</summary>
    public bool HasLesson = true;

    /// <summary>Opens a level to be played.</summary>
    /// <param name="numberOrPath">The number of a level, or the path of a file with one.</param>
    public static void Open(string numberOrPath, bool hasLesson = true)
    {
        Choose(numberOrPath);
        SpawnView().Add<LevelScene>().HasLesson = hasLesson;
    }

    /// <summary>The screen of a level, still without a board.</summary>
    internal static SceneObject SpawnView() => Templates.Load("Scenes/LevelView")!.Spawn();

    /// <summary>
    /// Makes a level the current one. A file with a name such as "Level-12.xml" is played as level 12, any other as
    /// level 1.
    /// </summary>
    public static void Choose(string numberOrPath)
    {
        LevelSource.OverrideDocument = null;
        if (int.TryParse(numberOrPath, CultureInfo.InvariantCulture, out var number))
        {
            UserProfile.SetCurrentLevel(number);
            return;
        }

        if (!File.Exists(numberOrPath))
            throw new FormatException($"There is no level {numberOrPath}");
        var name = Path.GetFileNameWithoutExtension(numberOrPath);
        LevelSource.OverrideDocument = (name, File.ReadAllText(numberOrPath));
        var hasNumber = int.TryParse(name.Replace("Level-", ""), CultureInfo.InvariantCulture, out number);
        UserProfile.SetCurrentLevel(hasNumber ? number : 1);
    }

    /// <summary>Builds the current level in the open view.</summary>
    /// <returns>What is wrong with the level; null if it could be built.</returns>
    internal static string? Build()
    {
        if (UserProfile.Instance == null)
            new SceneObject(nameof(UserProfile)).Add<UserProfile>();
        var panel = LevelScreen.Instance!.LevelRoot!;
        panel.Add<LevelController>().FindAndHideBoard();
        panel.Add<Board>();
        try
        {
            panel.Add<HintFinder>();
            panel.Add<LevelReader>().ReadLevel();
            LevelController.Instance!.FinishBoard();
            return null;
        }
        catch (LevelException fault)
        {
            return fault.Message;
        }
        finally
        {
            // The reader leaves the board beside the screen. Nothing lets it slide in here.
            LevelController.Instance!.BoardRoot!.LocalPosition = Vector3.Zero;
        }
    }

    protected override void OnStart()
    {
        var fault = Build();
        Object.Require(NameLabel).Require<TextView>().Text = fault ?? LevelScreen.Instance!.LevelName;
        if (fault is null)
            StartPlay();
        else
            Log.Error(fault);
    }

    /// <summary>
    /// Does at once what <see cref="LevelController"/> does step by step in the game, where the player sees a level
    /// begin.
    /// </summary>
    private void StartPlay()
    {
        var screen = LevelScreen.Instance!;
        ScreenStack.Instance.PushScreen(screen.Object);
        screen.Object.GetOrAdd<BoardInput>();
        screen.MarkOpened();
        GameSwitches.SetLessonsEnabled(HasLesson);
        var board = Board.Instance!;
        // The board would do this by itself once the player saw it.
        board.CancelCalls(nameof(board.StartLevel));
        board.StartLevel();
        board.LessonCourse.Choose();
        LevelController.Instance!.StartRoutine(board.PlayStart.Run());
    }
}
