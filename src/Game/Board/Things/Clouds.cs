using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Clouds cover cells in up to three layers. Each hit takes a layer; with the last one, the cloud flies to its goal,
/// and the cell is again what it was. Levels call them "parachutes".
/// </summary>
public sealed class Clouds : BoardThing
{
    /// <summary>Until <see cref="TakeBonus"/> asks.</summary>
    private int cloudLayersBroken;

    private readonly OrderTally collectedClouds = new();

    private const string FigureName = "cloudLayer";

    internal void Hit(Cell cell)
    {
        cloudLayersBroken++;
        PlaySound(GetSound("3LayerSounds", "charry_layer_break"));
        if (cell.Code == CellCode.FirstCloud)
            RemoveLastLayer(cell);
        else
            RemoveUpperLayer(cell);
    }

    /// <summary>The code of the cell says how many layers it has. <see cref="CellCode.FirstCloud"/> is one.</summary>
    private void RemoveUpperLayer(Cell cell)
    {
        cell.Code--;
        SpawnEffectOver(cell, "3_layer_jelly", 1.1f);
        var cover = cell.Cover;
        if (cover == null)
            return;
        SetPicture(cover.Object.Find(FigureName), cell.Code == CellCode.FirstCloud ? "cloud1" : "cloud2");
        Shake(cover.Object, 0.5f, 50);
    }

    private void RemoveLastLayer(Cell cell)
    {
        collectedClouds.Count++;
        SpawnEffectOver(cell, "3_layer_jelly_last", 1.1f);
        if (cell.Cover != null)
            Destroy(cell.Cover.Object.Find(FigureName));
        HideCover(cell);
        // On a won board no cloud flies any more, and the cell stays as it is.
        if (IsWon)
            return;
        SendCloud(cell);
        CoverPlacer.RestoreCode(cell);
    }

    private void SendCloud(Cell cell)
    {
        var flight = new SmallFlight(cell, OrderId.Cloud, "parachuteCollect", GoalArrivals.EndFlight);
        if (GoalFlights.SendSmall(flight) is { } cloud)
            FlightMotion.GrowAndShrink(cloud);
    }

    /// <summary>
    /// The points for the layers that were broken since the last move that counted. Those that a power breaks come with
    /// the next move.
    /// </summary>
    internal int TakeBonus()
    {
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        const int eachLayer = 750;
        var points = eachLayer * cloudLayersBroken;
        cloudLayersBroken = 0;
        return points;
    }

    /// <param name="size">Its number of layers.</param>
    internal static void AddCloud(Cell cell, int size)
    {
        var holder = cell.Cover!.Object;
        holder.SetActive(true);
        var cloud = AddPart(holder, "Prefabs/GamePlay/" + FigureName, FigureName, new Vector3(0, 0, -0.001f));
        if (cloud != null)
            cloud.Require<BoardSprite>().SetSprite("cloud" + FormatNumber(size));
    }

    /// <summary>A cloud at which a hint can point.</summary>
    private static SceneObject? FindFirst(Board board) =>
        board.Grid.FirstCell(cell => CellCode.IsCloud(cell.Code)) is { Cover: { } cloud } ? cloud.Object : null;

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Cloud, "parachute", board => board.Clouds.collectedClouds)
            {
                KeepsIconPlace = true,
                IsRocketTargetCode = CellCode.IsCloud,
                FindHintTarget = FindFirst,
                CountPlaced = level => level.CountCells(CellCode.IsCloud),
            },
        ],
    };
}
