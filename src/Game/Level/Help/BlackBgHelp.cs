/*
 * Turns the darkness behind a lesson with the window, and moves sweets in front of it or back by
 * changing their layer and depth. BlackBgBlock sorts the occupied cells of the grid into lifted
 * and lowered ones, and BlackBgBlockDisable lowers them all. The pulse of two sweets runs until
 * stopCandyHighlight ends it. While the component is enabled, GamePlayUI is told that help is on
 * the screen. HandleOnOrientationChanged has to be called from outside; it also places the text
 * box and its pointer, by level and by the power being taught.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The darkness of a lesson. The step that makes it lifts out what the player should see; the darkness can also do so, and
/// let two sweets pulse.
/// </summary>
public sealed class BlackBgHelp : Component
{
    private const float SpotDepth = -3;
    private static readonly Vector3 FullSize = new(113.6f, 113.6f, 113.6f);

    /// <summary>Levels on which the pointer of the text box stands upright when the screen is wide.</summary>
    public List<int> TagRotationChangeLevels =
    [
        3, 4, 5, 9, 10, 11, 16, 18, 21, 27, 31, 36, 41, 51, 81, 121, 161, 301, 381, 441, 581, 801, 1021, 1101, 1221, 1401, 2301,
    ];

    private static readonly int[] FixedTagLevels = [1, 10, 11, 18, 36], UprightTagLevels = [4, 9, 41, 1221, 1401];

    public static BlackBgHelp? instance;

    /// <summary>Places of the text box and of its pointer.</summary>
    public Vector2 PortraitPosition, LandScapePosition, PortraitTagPosition, LandScapeTagPosition;

    public Vector3 introPortraitPosition, introLandScapePosition;

    /// <summary>Sorting orders from before <see cref="ChangeSortingLayers"/>.</summary>
    public readonly Dictionary<SceneObject, int> ChangedObj = [];

    protected override void OnCreate()
    {
        // The first one stays the shared instance; a later one destroys its own object.
        if (instance != null && instance != this) Destroy(Object);
        else instance = this;
    }

    protected override void OnEnable() => GamePlayUI.instance!.isHelpOnScreen = true;

    protected override void OnDisable()
    {
        // The UI may already be gone when a level is torn down, so it is checked here, while
        // OnEnable relies on it.
        if (GamePlayUI.instance != null) GamePlayUI.instance.isHelpOnScreen = false;
    }

    protected override void OnStart()
    {
        if (DeviceScreen.IsWide) Object.LocalAngle = 90;
        Object.AnchoredPosition3 = new Vector3(30, 0, 0);
        Object.LocalScale = FullSize;
    }

    // ---- Spotlight ----

    /// <summary>Shows the objects of these cells and no others.</summary>
    public void BlackBgBlock(List<BlockManager> blocks)
    {
        // Cells outside the list are put down too, so a second call moves the spotlight without
        // BlackBgBlockDisable in between.
        foreach (var cell in CellsWithObjects())
        {
            if (!blocks.Contains(cell))
            {
                PutDown(cell._Candy!);
                continue;
            }

            cell._Candy.SetLayerRecursively(SceneLayers.Lifted);
            StartRoutine(setPOS(cell._Candy!));
        }
    }

    public void BlackBgBlockDisable()
    {
        foreach (var cell in CellsWithObjects()) PutDown(cell._Candy!);
    }

    public IEnumerator<Wait> setPOS(SceneObject candy)
    {
        // The layer changes at once but the depth a frame later; the sweet may be gone by then,
        // hence the check.
        yield return Wait.Frame;
        if (candy != null) candy.LocalPosition = candy.LocalPosition with { Z = SpotDepth };
    }

    public void colorAnim(SceneObject candy)
    {
        var picture = candy.Require<SpriteView>();
        // Fades in from clear to opaque; the colour is set to white, so a tint is lost.
        Tween.Value(0, 1, 0.2f, alpha => picture.Color = Color.White with { A = alpha }).SetEase(Ease.Linear);
    }

    public IEnumerator<Wait> candyHighlight(SceneObject object1, SceneObject object2)
    {
        yield return Wait.Seconds(0.1f);
        // Each sweet shrinks to 0.8 in half a second and grows back in the next, without end.
        foreach (var candy in (SceneObject[])[object1, object2])
            if (candy != null) candy.DoScale(new Vector3(0.8f, 0.8f, 1), 0.5f).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
    }

    public void stopCandyHighlight(SceneObject? object1, SceneObject? object2)
    {
        foreach (var candy in (SceneObject?[])[object1, object2])
        {
            if (candy == null) continue;
            Tween.Stop(candy);
            // Stopping can leave a sweet at any size between 0.8 and 1, so its full size is set
            // again.
            candy.LocalScale = Vector3.One;
        }
    }

    /// <summary>Lets the bird come before or behind the darkness.</summary>
    public void ChangeSortingLayers(SceneObject trans, int LayerToChange)
    {
        if (trans.Name != "princess" || trans.Get<SpriteView>() is not { } picture) return;
        // TryAdd keeps the first order: going from 2 to 10 and then to 5 still leaves 2 stored.
        ChangedObj.TryAdd(trans, picture.SortingOrder);
        picture.SortingOrder = LayerToChange;
    }

    // ---- Layout ----

    public void HandleOnOrientationChanged(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Object.LocalAngle = isWide ? 90 : 0;
        var box = Object.Parent == null ? null : Object.Parent.Find("HelpBox1(Clone)");
        // The darkness has turned by now, even if there is no text box to place.
        if (box == null) return;
        box.AnchoredPosition = isWide ? LandScapePosition : PortraitPosition;
        var pointer = box.Find("tag");
        if (pointer == null || GamePlay.instance == null) return;
        if (isWide) PlaceWideTag(pointer);
        else PlaceUprightTag(pointer);
    }

    /// <summary>
    /// With no power taught, level 4 gets 90 degrees and level 2 gets 180, while level 1 keeps its
    /// pointer as it is.
    /// </summary>
    private void PlaceWideTag(SceneObject pointer)
    {
        var board = GamePlay.instance!;
        var level = UserProfile.CurrentLevel;
        if (TagRotationChangeLevels.Contains(level))
        {
            if (board.TaughtPower == 0) PlaceTag(pointer, new Vector2(0.5f, 0), LandScapeTagPosition, 90);
        }
        else if (!FixedTagLevels.Contains(level) && board.TaughtPower != PowerIds.FillTray)
            PlaceTag(pointer, new Vector2(0.5f, 0), LandScapeTagPosition, 180);
    }

    private void PlaceUprightTag(SceneObject pointer)
    {
        if (UprightTagLevels.Contains(UserProfile.CurrentLevel)) PlaceTag(pointer, new Vector2(0.5f, 0), PortraitTagPosition, 90);
        else PlaceTag(pointer, new Vector2(1, 0.5f), PortraitTagPosition, 0);
    }

    private static void PlaceTag(SceneObject pointer, Vector2 anchor, Vector2 place, float angle)
    {
        // Both anchors are the same point, so the place is an offset from it and the pointer does
        // not stretch.
        var rect = pointer.AddRect();
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (anchor, anchor, place);
        pointer.LocalAngle = angle;
    }

    /// <summary>
    /// Callers may use the sweet of these cells without a null check, as empty cells are filtered
    /// out.
    /// </summary>
    private static IEnumerable<BlockManager> CellsWithObjects() => GamePlay.instance!.Grid
        .Where(cell => cell._BlockType >= CellCode.FirstCell && cell._Candy != null);

    private static void PutDown(SceneObject candy)
    {
        candy.SetLayerRecursively(SceneLayers.Board);
        candy.LocalPosition = candy.LocalPosition with { Z = 0 };
    }
}
