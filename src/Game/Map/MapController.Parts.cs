using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads to the parts of the map: what lies on its ground, and components of the same object. Each event has such a
/// component, too, like <see cref="GhostsOnMap"/>.
/// </summary>
public sealed partial class MapController
{
    public MapController()
    {
        GroundLoader = new GroundLoader(this);
        PinGuide = new PinGuide(this);
        QueueRunner = new MapQueueRunner(this);
    }

    // ---- The ground with its levels ----

    internal GroundLoader GroundLoader { get; }

    /// <inheritdoc cref="GroundLoader.Ground"/>
    public SceneObject? Ground => GroundLoader.Ground;

    /// <inheritdoc cref="GroundLoader.LevelButtonRoot"/>
    public SceneObject? LevelButtonRoot => GroundLoader.LevelButtonRoot;

    internal SceneObject? FindLevelButton(int level) => GroundLoader.FindLevelButton(level);

    public PlayerPin? PlayerPin => GroundLoader.PlayerPin;

    internal PinGuide PinGuide { get; }

    // ---- Windows that wait ----

    internal MapQueueRunner QueueRunner { get; }

    // ---- Buttons and signs around the road ----

    public GiftBoxesOnMap GiftBoxes => Object.Require<GiftBoxesOnMap>();

    public NextGiftSign NextGift => Object.Require<NextGiftSign>();

    public LevelTournamentButton LevelTournamentButton => Object.Require<LevelTournamentButton>();

    public CommonSaleButton CommonSaleButton => Object.Require<CommonSaleButton>();

    public MapSideButtons SideButtons => Object.Require<MapSideButtons>();
}
