using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Gives the finished board its size and place, tells everybody that the level has started, and removes the reader.
/// </summary>
public partial class LevelReader
{
    /// <summary>Beside the screen, from where the board slides in when the level starts.</summary>
    private static readonly Vector3 PlaceBeforeStart = new(15, -1.2f, 0);

    /// <summary>The introductory level stands there at once.</summary>
    private static readonly Vector3 IntroPlace = new(0, 0.9f, 0);

    /// <summary>In a wide window, what holds the board stands beside the panels.</summary>
    private static readonly Vector3 WidePlace = new(1.7f, 1.2f, 0);

    /// <summary>In a wide window, boards with so many rows are drawn a little smaller.</summary>
    private const int ManyRows = 8;

    private const float ScaleOfManyRows = 0.95f;

    /// <summary>Seconds until the reader is removed.</summary>
    private const float RemovalDelay = 0.3f;

    private void ShowBoard()
    {
        // The board runs this routine, as the reader is removed below.
        Board.StartRoutine(Board.BeltLight.RunForever());
        var isIntro = LevelScreen.IsIntroLevel && !LevelScreen.IsSeasonLevel;
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        if (ScaleFor(orientation, isIntro) is { } scale)
            SetScale(scale);
        PlaceBoard(orientation, isIntro);
        Level.BoardRoot!.SetActive(true);
        Moments.LevelStarted(new StartedLevel(UserProfile.CurrentLevel, UserProfile.PlayedEventName));
        Destroy(this, RemovalDelay);
    }

    /// <summary>The larger the board, the smaller it is drawn. Null if the scale stays as it is.</summary>
    private static float? ScaleFor(int orientation, bool isIntro) =>
        orientation switch
        {
            OrientationDetector.Portrait => BoardLayout.UprightScale(Board),
            OrientationDetector.LandscapeLeft when isIntro => 1,
            OrientationDetector.LandscapeLeft when Board.Grid.RowCount >= ManyRows => ScaleOfManyRows,
            _ => null,
        };

    private void PlaceBoard(int orientation, bool isIntro)
    {
        var board = Level.BoardRoot!;
        RemoveIntroduction(board);
        if (isIntro)
        {
            board.LocalPosition = IntroPlace;
            AddIntroduction(board);
            return;
        }

        board.LocalPosition = PlaceBeforeStart;
        if (orientation == OrientationDetector.LandscapeLeft && board.Parent != null)
            board.Parent!.LocalPosition = WidePlace;
    }

    /// <summary>Scales the object that holds the board.</summary>
    internal void SetScale(float scale) => Object.LocalScale = new Vector3(scale, scale, 1);
}
