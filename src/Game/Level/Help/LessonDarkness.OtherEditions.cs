using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the darkness of a lesson light up single sweets, and place the text box and its pointer. The lessons of other
/// editions do this. Nothing in this edition calls it: <see cref="LessonRunner"/> does the same in its own way.
/// </summary>
public sealed partial class LessonDarkness
{
    // ---- Single sweets in the dark ----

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
        foreach (var cell in CellsWithPieces())
            PutDown(cell.Piece!);
    }

    public IEnumerator<Wait> LiftAfterFrame(SceneObject piece)
    {
        yield return Wait.Frame;
        if (piece != null)
            piece.LocalPosition = piece.LocalPosition with { Z = SpotDepth };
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
            if (piece != null)
                piece.DoScale(new Vector3(0.8f, 0.8f, 1), 0.5f).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
    }

    public void StopPulsing(SceneObject? first, SceneObject? second)
    {
        foreach (var piece in (SceneObject?[])[first, second])
        {
            if (piece == null)
                continue;
            Tween.Stop(piece);
            piece.LocalScale = Vector3.One;
        }
    }

    /// <summary>Brings the bird in front of the darkness, or behind it.</summary>
    public void SetBirdSortingOrder(SceneObject piece, int order)
    {
        if (piece.Name == "princess" && piece.Get<SpriteView>() is { } picture)
            picture.SortingOrder = order;
    }

    // ---- A text box whose pointer shows a place on the board ----

    /// <summary>Places of the text box and of its pointer ("tag"), upright and wide.</summary>
    public Vector2 PortraitPosition,
        LandscapePosition,
        PortraitTagPosition,
        LandscapeTagPosition;

    /// <summary>Levels in which the pointer stands upright on a wide screen.</summary>
    private static readonly int[] TurnedPointerLevels =
    [
        3, 4, 5, 9, 10, 11, 16, 18, 21, 27, 31, 36, 41, 51, 81, 121, 161, 301, 381, 441, 581, 801, 1021, 1101, 1221, 1401, 2301,
    ];

    /// <summary>The level in which the pointer stays as it is on a wide screen.</summary>
    private const int FixedPointerLevel = 1;

    /// <summary>Levels in which the pointer stands upright on an upright screen.</summary>
    private static readonly int[] UprightPointerLevels = [4, 9, 41, 1221, 1401];

    public void OnOrientationChanged(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Object.LocalAngle = isWide ? 90 : 0;
        var box = Object.Parent == null ? null : Object.Parent.Find("HelpBox1(Clone)");
        if (box == null)
            return;
        box.AnchoredPosition = isWide ? LandscapePosition : PortraitPosition;
        var pointer = box.Find("tag");
        if (pointer == null || Board.Instance == null)
            return;
        if (isWide)
            PlaceWidePointer(pointer);
        else
            PlaceUprightPointer(pointer);
    }

    private void PlaceWidePointer(SceneObject pointer)
    {
        var level = UserProfile.CurrentLevel;
        var power = Board.Instance!.TaughtPower;
        var isTurned = TurnedPointerLevels.Contains(level);
        var staysAsItIs = isTurned ? power != 0 : level == FixedPointerLevel || power == PowerIds.FillTray;
        if (!staysAsItIs)
            PlacePointer(pointer, new Vector2(0.5f, 0), LandscapeTagPosition, isTurned ? 90 : 180);
    }

    private void PlaceUprightPointer(SceneObject pointer)
    {
        if (UprightPointerLevels.Contains(UserProfile.CurrentLevel))
            PlacePointer(pointer, new Vector2(0.5f, 0), PortraitTagPosition, 90);
        else
            PlacePointer(pointer, new Vector2(1, 0.5f), PortraitTagPosition, 0);
    }

    private static void PlacePointer(SceneObject pointer, Vector2 anchor, Vector2 place, float angle)
    {
        var rect = pointer.AddRect();
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (anchor, anchor, place);
        pointer.LocalAngle = angle;
    }

    private static IEnumerable<Cell> CellsWithPieces() =>
        Board.Instance!.Grid.Where(cell => cell.Code >= CellCode.FirstCell && cell.Piece != null);

    private static void PutDown(SceneObject piece)
    {
        piece.SetLayerRecursively(SceneLayers.Board);
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
    }
}
