using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a board case in the window: builds the board, plays the case's actions, then leaves it to the player.
/// </summary>
public sealed class BoardScene : Component
{
    private const float Margin = 0.4f;

    /// <summary>
    /// The line above the board: the size of its letters, and where its parts stand, in cells from the first cell.
    /// </summary>
    private const float HeadFontSize = 0.35f,
        HeadHeight = 0.75f,
        WidthOfHeadPart = 1.3f;

    /// <summary>Words of praise and the like are made for a screen of this height.</summary>
    private const float CanvasHeight = 1136;

    private BoardCase shownCase = null!;
    private SceneObject canvas = null!;
    private Board board = null!;

    /// <param name="wanted"> A file, or "file:name" for its first case whose name begins so. Without a name, it is the
    /// first case of the file. </param>
    public static void Open(string wanted)
    {
        var scene = new SceneObject(nameof(BoardScene)).Add<BoardScene>();
        scene.shownCase = FindCase(wanted);
        scene.board = BoardBuilder.Build(scene.shownCase);
        CellGround.LayUnder(scene.board.Grid);
        // Something may pop up before OnStart, which makes a canvas that fits this board.
        GameUIController.Instance.UICanvas = new SceneObject("UICanvas").Add<Canvas>().Object;
        var screen = LevelScreen.Instance!.Object;
        ScreenStack.Instance.PushScreen(screen);
        screen.Add<BoardInput>();
    }

    private static BoardCase FindCase(string wanted)
    {
        // A colon in second place belongs to a drive, as in "C:\boards.txt".
        var colon = wanted.LastIndexOf(':');
        var (file, name) = colon > 1 ? (wanted[..colon], wanted[(colon + 1)..]) : (wanted, "");
        if (!File.Exists(file))
            throw new FormatException($"There is no file {file}");
        return BoardCase.Read(file).Find(one => one.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase))
            ?? throw new FormatException($"{file} has no case \"{name}\"");
    }

    protected override void OnStart()
    {
        UpdateHeader();
        GameUIController.Instance.UICanvas = canvas = new SceneObject("Canvas");
        Stage.Current.View.Resized += FitCamera;
        FitCamera();
        StartRoutine(PlayActions());
    }

    protected override void OnDestroy() => Stage.Current.View.Resized -= FitCamera;

    /// <summary>Moves left, the score and what is still to do, in a line above the board.</summary>
    private void UpdateHeader()
    {
        var screen = LevelScreen.Instance!;
        var orders = screen.ObjectiveRoot!.Children.Where(row => ObjectiveRow.OrderOf(row.Name) is not null).ToList();
        var otherGoals = screen.ObjectiveRoot.Children.Except(orders);
        SceneObject[] parts = [screen.MovesText!.Object, screen.ScoreText!.Object, .. orders, .. otherGoals];
        var first = board.Grid[0, 0].Tile.Position;
        for (var i = 0; i < parts.Length; i++)
        {
            parts[i].Position = first + new Vector3(i * WidthOfHeadPart, HeadHeight, 0) * Board.CellSize;
            foreach (var text in parts[i].GetAllInChildren<TextView>())
                text.FontSize = HeadFontSize;
        }

        screen.MovesLabel.Show(screen.MovesLeft);
        foreach (var order in board.Goals.Orders)
            board.GoalPanel.ShowOrder(order, collected: 0);
    }

    /// <summary>Moves the camera so far away that the whole board is seen.</summary>
    private void FitCamera()
    {
        var view = Stage.Current.View;
        var (width, height) = (board.Grid.ColumnCount * Board.CellSize, board.Grid.RowCount * Board.CellSize);
        view.HalfHeight = MathF.Max(height / 2 + Margin, (width / 2 + Margin) / view.Aspect);
        canvas.LocalScale = new Vector3(view.HalfHeight * 2 / CanvasHeight);
    }

    private IEnumerator<Wait> PlayActions()
    {
        foreach (var line in shownCase.Lines.Where(line => CaseActions.IsAction(line.Word)))
        {
            yield return Wait.Seconds(1);
            CaseActions.Start(board, line);
            while (!InputController.IsInputEnabled)
                yield return Wait.Frame;
        }
    }
}
