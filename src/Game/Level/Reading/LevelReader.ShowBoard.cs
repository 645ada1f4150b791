using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of the read: the finished board gets its size and place, and the reader goes.</summary>
public partial class LevelReader
{
    /// <summary>Beside the screen; the start of the level lets it slide in.</summary>
    private static readonly Vector3 Waiting = new(15, -1.2f, 0);

    private static readonly Vector3 IntroPlace = new(0, 0.9f, 0);
    private static readonly Vector3 WidePlace = new(1.7f, 1.2f, 0);

    private void ShowBoard()
    {
        // On the board: the reader will not live long enough.
        Board.StartRoutine(Board.Conveyors.movingRowAnimation());
        var isIntro = GamePlayUI.IsIntroLevel && !GamePlay.IsSpecialEpisode;
        var orientation = OrientationDetector.instance.currentOrientation;
        if (ScaleFor(orientation, isIntro) is { } scale) SetScale(scale);
        PlaceBoard(orientation, isIntro);
        Level.gameBoard!.SetActive(true);
        Moments.LevelStarted(new StartedLevel(UserProfile.CurrentLevel, UserProfile.RunningEvent));
        Destroy(this, 0.3f);
    }

    /// <summary>None: the scale stays as it is.</summary>
    private static float? ScaleFor(int orientation, bool isIntro)
    {
        var (rows, columns) = (Board.Grid.RowCount, Board.Grid.ColumnCount);
        return orientation switch
        {
            OrientationDetector.Portrait when rows == 9 || columns == 9 => 0.85f,
            OrientationDetector.Portrait when rows >= 7 && Board.Goals.Orders.Contains(OrderId.ColourDiamond) => 0.85f,
            OrientationDetector.Portrait when rows == 8 || columns == 8 => 0.95f,
            OrientationDetector.Portrait => 1,
            OrientationDetector.LandscapeLeft when isIntro => 1,
            OrientationDetector.LandscapeLeft when rows >= 8 => 0.95f,
            _ => null,
        };
    }

    private void PlaceBoard(int orientation, bool isIntro)
    {
        var board = Level.gameBoard!;
        var canvas = GameUIController.instance.UICanvas;
        board.RemovePart("intro");
        canvas.RemovePart("intro");
        canvas.RemovePart("starfloat");
        if (!isIntro)
        {
            board.LocalPosition = Waiting;
            if (orientation == OrientationDetector.LandscapeLeft && board.Parent != null) board.Parent!.LocalPosition = WidePlace;
            return;
        }

        board.LocalPosition = IntroPlace;
        var intro = Templates.Load("Prefabs/intro")?.Spawn(board);
        if (intro != null)
        {
            intro.Name = "intro";
            intro.LocalPosition = new Vector3(0, 0, -4.01f);
            intro.LocalScale = Vector3.One;
        }

        CallLater(nameof(instantiateStarfloat), 0.2f);
    }

    internal void SetScale(float scale) => Object.LocalScale = new Vector3(scale, scale, 1);

    public void instantiateStarfloat()
    {
        var stars = Templates.Load("Prefabs/starfloat")?.Spawn(GameUIController.instance.UICanvas, keepWorldTransform: true);
        if (stars == null) return;
        stars.Name = "starfloat";
        stars.LocalPosition = new Vector3(0, 0, -5);
        stars.LocalScale = Vector3.One;
    }
}
