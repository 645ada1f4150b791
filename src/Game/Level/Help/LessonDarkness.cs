using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The darkness over the board while a step of a lesson is shown. <see cref="LessonRunner"/> makes it, and keeps bright what
/// the player should see.
/// </summary>
public sealed class LessonDarkness : Component
{
    /// <summary>At this scale the sheet of the template covers any screen.</summary>
    private static readonly Vector3 FullSize = new(113.6f, 113.6f, 113.6f);

    public static LessonDarkness? Instance { get; private set; }

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this) Destroy(Object);
        else Instance = this;
    }

    protected override void OnEnable() => LevelScreen.Instance!.BeginHelp();

    protected override void OnDisable()
    {
        if (LevelScreen.Instance != null) LevelScreen.Instance.EndHelp();
    }

    protected override void OnStart()
    {
        if (DeviceScreen.IsWide) Object.LocalAngle = 90;
        Object.AnchoredPosition3 = new Vector3(30, 0, 0);
        Object.LocalScale = FullSize;
    }

    // ---- For lessons that light up single sweets by themselves. Nothing in this edition calls these. ----

    /// <summary>A bright sweet lies so far in front of the others.</summary>
    private const float SpotDepth = -3;

    /// <summary>Shows the objects of these cells and no others.</summary>
    public void ShowOnly(List<Cell> cells)
    {
        foreach (var cell in CellsWithPieces())
        {
            if (!cells.Contains(cell))
            {
                PutDown(cell.Piece!);
                continue;
            }

            cell.Piece.SetLayerRecursively(SceneLayers.Lifted);
            StartRoutine(LiftAfterFrame(cell.Piece!));
        }
    }

    public void DarkenAll()
    {
        foreach (var cell in CellsWithPieces()) PutDown(cell.Piece!);
    }

    public IEnumerator<Wait> LiftAfterFrame(SceneObject piece)
    {
        yield return Wait.Frame;
        if (piece != null) piece.LocalPosition = piece.LocalPosition with { Z = SpotDepth };
    }

    public void FadeIn(SceneObject piece)
    {
        var picture = piece.Require<SpriteView>();
        Tween.Value(0, 1, 0.2f, alpha => picture.Color = Color.White with { A = alpha }).SetEase(Ease.Linear);
    }

    public IEnumerator<Wait> PulsePieces(SceneObject first, SceneObject second)
    {
        yield return Wait.Seconds(0.1f);
        foreach (var piece in (SceneObject[])[first, second])
            if (piece != null) piece.DoScale(new Vector3(0.8f, 0.8f, 1), 0.5f).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
    }

    public void StopPulsing(SceneObject? first, SceneObject? second)
    {
        foreach (var piece in (SceneObject?[])[first, second])
        {
            if (piece == null) continue;
            Tween.Stop(piece);
            piece.LocalScale = Vector3.One;
        }
    }

    /// <summary>Brings the bird in front of the darkness, or behind it.</summary>
    public void SetBirdSortingOrder(SceneObject piece, int order)
    {
        if (piece.Name == "princess" && piece.Get<SpriteView>() is { } picture) picture.SortingOrder = order;
    }

    // ---- For text boxes whose pointer shows a place on the board. Nothing in this edition calls these. ----

    /// <summary>Places of the text box and of its pointer ("tag"), upright and wide.</summary>
    public Vector2 PortraitPosition, LandscapePosition, PortraitTagPosition, LandscapeTagPosition;

    /// <summary>Levels in which the pointer stands upright on a wide screen.</summary>
    private static readonly int[] TurnedTagLevels =
    [
        3, 4, 5, 9, 10, 11, 16, 18, 21, 27, 31, 36, 41, 51, 81, 121, 161, 301, 381, 441, 581, 801, 1021, 1101, 1221, 1401, 2301,
    ];

    /// <summary>Levels in which the pointer stays as it is on a wide screen.</summary>
    private static readonly int[] FixedTagLevels = [1, 10, 11, 18, 36];

    /// <summary>Levels in which the pointer stands upright on an upright screen.</summary>
    private static readonly int[] UprightTagLevels = [4, 9, 41, 1221, 1401];

    public void OnOrientationChanged(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Object.LocalAngle = isWide ? 90 : 0;
        var box = Object.Parent == null ? null : Object.Parent.Find("HelpBox1(Clone)");
        if (box == null) return;
        box.AnchoredPosition = isWide ? LandscapePosition : PortraitPosition;
        var pointer = box.Find("tag");
        if (pointer == null || Board.Instance == null) return;
        if (isWide) PlaceWideTag(pointer);
        else PlaceUprightTag(pointer);
    }

    private void PlaceWideTag(SceneObject pointer)
    {
        var board = Board.Instance!;
        var level = UserProfile.CurrentLevel;
        if (TurnedTagLevels.Contains(level))
        {
            if (board.TaughtPower == 0) PlaceTag(pointer, new Vector2(0.5f, 0), LandscapeTagPosition, 90);
        }
        else if (!FixedTagLevels.Contains(level) && board.TaughtPower != PowerIds.FillTray)
            PlaceTag(pointer, new Vector2(0.5f, 0), LandscapeTagPosition, 180);
    }

    private void PlaceUprightTag(SceneObject pointer)
    {
        if (UprightTagLevels.Contains(UserProfile.CurrentLevel)) PlaceTag(pointer, new Vector2(0.5f, 0), PortraitTagPosition, 90);
        else PlaceTag(pointer, new Vector2(1, 0.5f), PortraitTagPosition, 0);
    }

    private static void PlaceTag(SceneObject pointer, Vector2 anchor, Vector2 place, float angle)
    {
        var rect = pointer.AddRect();
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (anchor, anchor, place);
        pointer.LocalAngle = angle;
    }

    private static IEnumerable<Cell> CellsWithPieces() => Board.Instance!.Grid
        .Where(cell => cell.Code >= CellCode.FirstCell && cell.Piece != null);

    private static void PutDown(SceneObject piece)
    {
        piece.SetLayerRecursively(SceneLayers.Board);
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
    }
}
