using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game.Tests;

/// <summary>
/// Plays the real game with a finger: makes any move that the board offers, and presses the button that leads on in
/// every window. It notes which windows it has seen.
/// </summary>
public sealed class SimplePlayer(Stage stage, Random random)
{
    private const int Finger = 0;

    private readonly InputService input = stage.Service<InputService>();

    public List<string> Seen { get; } = [];

    /// <summary>The buttons that lead on from each window; of several any is pressed.</summary>
    public Dictionary<string, string[]> Ways { get; } = new()
    {
        [ScreenNames.Map] = ["btn-play"],
        [ScreenNames.BoostScreen] = ["btn-play"],
        [ScreenNames.LevelComplete] = ["btn-next", "btn-close"],
        ["coinCollectAnimation"] = ["btn-claim"],
        ["EpisodeUnlockPopup"] = ["btn-close"],
        [ScreenNames.LevelFail] = ["btn-replay", "btn-close"],
        // Twice, so that the player gives up as often as not.
        [ScreenNames.RescueScreen] = ["btn-playon", "btn-look", "btn-close", "btn-close"],
        ["RescueScreen-Ad"] = ["btn-playon", "btn-watch", "btn-close"],
        ["RescueMinimize"] = ["area"],
        ["Life-Refill"] = ["btn-reload", "btn-close"],
        [ScreenNames.ShopScreen] = ["btn-close"],
        [ScreenNames.CommonPopup] = ["btn-ok"],
        ["FacebookLogin_LevelCompleted"] = ["btn-close"],
        ["LevelGiftEventStart"] = ["btn-close"],
        ["LevelGiftEventWinner"] = ["btn-claim"],
        ["GDPR_Personalized"] = ["btn-accept"],
        [LevelPowerPurchase.ScreenName] = ["btn-buy", "btn-close"],
        ["GamePlayVideoRewardPopup"] = ["btn-claim"],
    };

    /// <summary>Also presses the powers and offers around the board.</summary>
    public bool UsesPowers { get; init; }

    /// <summary>Does one thing, if there is something to do. Takes a few steps.</summary>
    public void Act()
    {
        if (!ScreenStack.HasInstance)
            return;
        var top = ScreenStack.Instance.PeekScreen();
        if (top == null)
        {
            // Before the first level.
            if (stage.Find("GDPR-Confirmation") is { } question)
                Tap(question.Require(random.Next(2) == 0 ? "window/btn-accept" : "window/btn-agree").Position);
            return;
        }

        if (Seen.Count == 0 || Seen[^1] != top.Name)
            Seen.Add(top.Name);
        if (top.Name == ScreenNames.Level)
            Move();
        else if (Ways.TryGetValue(top.Name, out var ways))
            Press(ways[random.Next(ways.Length)]);
    }

    /// <summary>Presses a button of the window on top, if it has one of that name.</summary>
    public void Press(string name)
    {
        var button = ScreenStack
            .Instance.PeekScreen()!
            .GetAllInChildren<Pressable>()
            .Select(one => one.Object)
            .FirstOrDefault(one => one.Name == name && one.ActiveInTree);
        if (button != null)
            Tap(button.Position);
    }

    private void Move()
    {
        var board = Board.Instance;
        if (board == null || HintFinder.Instance == null)
            return;
        // The offer of moves and strikes is explained.
        if (LevelScreen.Instance!.PowerComboHelpContainer is { ActiveInTree: true })
            Press(random.Next(2) == 0 ? "btn-ok" : "btn-combo");
        if (LevelScreen.Instance.IsGamePaused)
            return;
        if (board.LessonCourse.StepNumber > 0 && board.LessonCourse.Lesson is { } lesson)
        {
            Learn(lesson.Steps[board.LessonCourse.StepNumber - 1]);
            return;
        }

        if (UsesPowers && UseAnything())
            return;
        board.MoveSearch.Search();
        List<PossibleMove> moves = [.. board.MoveSearch.AllMoves.SelectMany(found => found)];
        if (moves.Count == 0)
            return;
        var move = moves[random.Next(moves.Count)];
        if (move.To is { } other)
            Drag(move.From.Tile.Position, other.Tile.Position);
        else
            Tap(move.From.Tile.Position);
    }

    /// <summary>Does what the hand shows.</summary>
    private void Learn(LessonStep step)
    {
        if (step.Power > 0)
            UsePower(step.Power);
        else if (step.IsHint && stage.FindFirst<LessonRunner>()?.SkipButton is { } button)
            Tap(button.Position);
        else if (LessonCells.Find(step.WorkCells) is [var first, var second, ..])
            Drag(first.Tile.Position, second.Tile.Position);
    }

    /// <summary>Uses the armed power or puts it back; now and then presses a button beside the board.</summary>
    private bool UseAnything()
    {
        var (screen, level) = (LevelScreen.Instance!, LevelController.Instance!);
        if (Board.Instance!.PowerUse.ArmedPower is var armed and not 0)
        {
            var cells = Board.Instance!.PowerTargets.CellsFor(armed, isLesson: false);
            Tap(
                cells.Count == 0 || random.Next(4) == 0
                    ? screen.PowerBar.ButtonOf(armed)!.Position
                    : cells[random.Next(cells.Count)].Tile.Position
            );
            return true;
        }

        if (random.Next(4) != 0)
            return false;
        List<SceneObject?> buttons =
        [
            .. screen.PowerBar.Ids.Select(screen.PowerBar.ButtonOf),
            screen.FreeMovesButton,
            screen.FreePowerButton,
            screen.PowerComboButton,
        ];
        buttons.RemoveAll(button => button == null || !button.ActiveInTree);
        if (buttons.Count > 0)
            Tap(buttons[random.Next(buttons.Count)]!.Position);
        return buttons.Count > 0;
    }

    private void UsePower(int power)
    {
        if (Board.Instance!.LessonCourse.TaughtPower != power || !InputController.IsInputEnabled)
            return;
        if (Board.Instance!.PowerUse.ArmedPower == power)
            Tap(Board.Instance!.PowerTargets.CellsFor(power, isLesson: true)[0].Tile.Position);
        else if (!LevelScreen.Instance!.ArePowersDisabled)
            Tap(LevelScreen.Instance.PowerBar.ButtonOf(power)!.Position);
    }

    public void Tap(Vector3 place) => Drag(place, place);

    private void Drag(Vector3 from, Vector3 to)
    {
        input.Press(Finger, Pixel(from));
        stage.Step();
        if (to != from)
            input.Move(Finger, Pixel(to));
        stage.Step();
        input.Release(Finger, Pixel(to));
        stage.Step();
    }

    private Vector2 Pixel(Vector3 place) => stage.View.ToPixel(new Vector2(place.X, place.Y));
}
