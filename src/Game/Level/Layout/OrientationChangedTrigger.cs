using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the board for an upright or a wide window, also while a level runs. Stands on the canvas that the level's
/// screen is on.
/// </summary>
public sealed class OrientationChangedTrigger : Component
{
    public static OrientationChangedTrigger? instance;

    /// <summary>Where the grid stands on its holder.</summary>
    private static readonly Vector3 GridPlace = new(0, LevelObjective.BoardHeight, 0);

    private const string Holder = "SafeArea/GamePlayContent/GamePlay";
    private const int RowsThatFitWide = 7;

    /// <summary>The first showing lays out at once, without an event.</summary>
    public bool CallFromEnable = true;

    public SceneObject? currentScreen;

    protected override void OnCreate()
    {
        if (instance != null && instance != this) Destroy(this);
        else instance = this;
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += HandleOnOrientationChanged;
        if (!CallFromEnable) return;
        CallFromEnable = false;
        HandleOnOrientationChanged(OrientationDetector.instance.currentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HandleOnOrientationChanged;

    public void HandleOnOrientationChanged(int orientation)
    {
        var screen = Object.Find(ScreenNames.GamePlay) is { ActiveSelf: true } below ? below : StackManager.instance.PeekScreen();
        if (screen == null || screen.Name != ScreenNames.GamePlay) return;
        currentScreen = screen;
        if (orientation == OrientationDetector.LandscapeLeft) LayOutWide(screen);
        else LayOutUpright(screen, BannerAdController.isBannerAdLoaded);
    }

    /// <summary>The size at which a board fits an upright window.</summary>
    public static float UprightScale(GamePlay board)
    {
        var (rows, columns) = (board.TotalRowCount, board.TotalColumnCount);
        if (rows == 9 || columns == 9 || (rows >= RowsThatFitWide && board.orderNo.Contains(OrderId.ColourDiamond))) return 0.85f;
        return rows == 8 || columns == 8 ? 0.95f : 1;
    }

    /// <summary>The banner at the lower edge pushes the board up.</summary>
    internal static void LayOutUpright(SceneObject screen, bool hasBanner)
    {
        var holder = screen.Find(Holder);
        if (holder == null) return;
        if (IsBoardBuilt)
        {
            var scale = UprightScale(GamePlay.instance!);
            holder.LocalScale = new Vector3(scale, scale, 1);
            PlaceBoss(new Vector3(-225, 85, -700));
            RestartGlitters();
        }

        holder.LocalPosition = new Vector3(0, hasBanner ? 1 : 0.6f, 0);
        PlaceGrid(holder);
    }

    internal static void LayOutWide(SceneObject screen)
    {
        var holder = screen.Find(Holder);
        if (holder == null || !IsBoardBuilt) return;
        if (GamePlayUI.IsIntroLevel)
        {
            holder.LocalScale = Vector3.One;
            holder.LocalPosition = new Vector3(0, -1.1f, holder.LocalPosition.Z);
        }
        else
        {
            if (GamePlay.instance!.TotalRowCount > RowsThatFitWide) holder.LocalScale = new Vector3(0.95f, 0.95f, 1);
            holder.LocalPosition = new Vector3(0.7f, 1.2f, holder.LocalPosition.Z);
            PlaceGrid(holder);
        }

        PlaceBoss(new Vector3(20, 160, -700));
        RestartGlitters();
    }

    /// <summary>The event also comes when the screen opens, before the level has been read.</summary>
    private static bool IsBoardBuilt => GamePlayUI.BuiltBoard != null;

    private static void PlaceGrid(SceneObject holder)
    {
        var grid = holder.Find("Board");
        // Until it has slid in, it waits beside the screen.
        if (grid != null && GamePlayUI.instance!.isBoardIn) grid.LocalPosition = GridPlace;
    }

    private static void PlaceBoss(Vector3 place)
    {
        var panel = GamePlayUI.instance == null ? null : GamePlayUI.instance!.TopPanel;
        var boss = panel == null ? null : panel!.Find("bossObj");
        if (boss != null) boss.AnchoredPosition3 = place;
    }

    /// <summary>Their particles would stay where the board was.</summary>
    private static void RestartGlitters()
    {
        var board = GamePlay.instance!;
        if (board.positiveAreas.Count == 0) return;
        foreach (var cell in board.positiveAreas.SelectMany(area => area))
            if (cell._Block.Find(BlockManager.Glitters) is { } glitters) glitters.SetActive(false);
        board.CallLater("EnableGlitters", 1);
    }
}
