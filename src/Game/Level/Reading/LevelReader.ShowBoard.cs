using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the finished board its size and place, tells everybody that the level has started, and removes the reader.
/// </summary>
public partial class LevelReader
{
    /// <summary>Beside the screen, from where the board slides in when the level starts.</summary>
    private static readonly Vector3 Waiting = new(15, -1.2f, 0);

    /// <summary>The introductory level stands there at once.</summary>
    private static readonly Vector3 IntroPlace = new(0, 0.9f, 0);

    /// <summary>In a wide window, what holds the board stands beside the panels.</summary>
    private static readonly Vector3 WidePlace = new(1.7f, 1.2f, 0);

    private void ShowBoard()
    {
        // The board runs this routine, as the reader is removed below.
        Board.StartRoutine(Board.Conveyors.LightBelts());
        var isIntro = LevelScreen.IsIntroLevel && !Board.IsThemed;
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        if (ScaleFor(orientation, isIntro) is { } scale)
            SetScale(scale);
        PlaceBoard(orientation, isIntro);
        Level.BoardRoot!.SetActive(true);
        Moments.LevelStarted(new StartedLevel(UserProfile.CurrentLevel, UserProfile.PlayedEventName));
        Destroy(this, 0.3f);
    }

    /// <summary>The larger the board, the smaller it is drawn. Null if the scale stays as it is.</summary>
    private static float? ScaleFor(int orientation, bool isIntro)
    {
        return orientation switch
        {
            OrientationDetector.Portrait => BoardLayout.UprightScale(Board),
            OrientationDetector.LandscapeLeft when isIntro => 1,
            OrientationDetector.LandscapeLeft when Board.Grid.RowCount >= 8 => 0.95f,
            _ => null,
        };
    }

    private void PlaceBoard(int orientation, bool isIntro)
    {
        var board = Level.BoardRoot!;
        var canvas = GameUIController.Instance.UICanvas;
        // Left over from an introductory level.
        board.RemovePart("intro");
        canvas.RemovePart("intro");
        canvas.RemovePart("starfloat");
        if (!isIntro)
        {
            board.LocalPosition = Waiting;
            if (orientation == OrientationDetector.LandscapeLeft && board.Parent != null)
                board.Parent!.LocalPosition = WidePlace;
            return;
        }

        board.LocalPosition = IntroPlace;
        var introduction = Templates.Load("Prefabs/intro")?.Spawn(board);
        if (introduction != null)
        {
            introduction.Name = "intro";
            introduction.LocalPosition = new Vector3(0, 0, -4.01f);
            introduction.LocalScale = Vector3.One;
        }

        CallLater(nameof(AddFloatingStars), 0.2f);
    }

    /// <summary>Scales the object that holds the board.</summary>
    internal void SetScale(float scale) => Object.LocalScale = new Vector3(scale, scale, 1);

    /// <summary>Stars float over the introductory level.</summary>
    public void AddFloatingStars()
    {
        var stars = Templates
            .Load("Prefabs/starfloat")
            ?.Spawn(GameUIController.Instance.UICanvas, keepWorldTransform: true);
        if (stars == null)
            return;
        stars.Name = "starfloat";
        stars.LocalPosition = new Vector3(0, 0, -5);
        stars.LocalScale = Vector3.One;
    }
}
