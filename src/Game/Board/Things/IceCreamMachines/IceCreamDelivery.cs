using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how one of the <see cref="IceCreamMachines"/> fills a cup. The cup flies to a plain sweet, and takes its
/// place.
/// </summary>
public sealed class IceCreamDelivery : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForNewCup = 500;

    /// <summary>
    /// Seconds until the cup is full, then until it sets out, until the machine shows the next one, and until the cup
    /// takes the place of the sweet. The first time is also that of the clip Fill in machine.txt.
    /// </summary>
    private const float TimeToFill = 0.7f,
        TimeToFinish = 0.7f,
        UntilNextCup = 0.25f,
        RestOfFlight = 0.4f;

    internal const float TimeOfAll = TimeToFill + TimeToFinish + UntilNextCup + RestOfFlight;

    /// <param name="figure">Of the machine.</param>
    internal IEnumerator<Wait> Run(SceneObject figure, int colour, Cell target)
    {
        yield return StartRoutine(FillCup(figure, colour));

        FlyToCell(figure.Parent!.Position, colour, target);
        yield return Wait.Seconds(UntilNextCup);
        // The machine shows an empty cup again.
        figure.ShowPart("mask", true);
        figure.Require<StateAnimator>().SetTrigger("cup_animation");
        yield return Wait.Seconds(RestOfFlight);

        // The board may have changed under the flight.
        if (HoldsKind(target, PieceKind.Sweet))
            PlaceCup(target, colour);
    }

    private IEnumerator<Wait> FillCup(SceneObject figure, int colour)
    {
        var sounds = BoardClips.Instance;
        figure.Require<IceCreamColour>().SetColour(colour);
        figure.Require<StateAnimator>().SetTrigger("ice_cream_fall");
        PlaySound(sounds.IceCreamMachineBlink);
        PlaySound(sounds.IceCreamMachineFill, 0.2f);
        yield return Wait.Seconds(TimeToFill);

        figure.ShowPart("mask", false);
        figure.ShowPart("puff", true);
        var place = figure.Parent!.Position - new Vector3(0, 0, 6);
        ParticleSpawner.ParticlePool.Spawn("ice_cream_machine_produce", position: place);
        PlaySound(sounds.IceCreamMachineMake);
        yield return Wait.Seconds(TimeToFinish);
    }

    private void FlyToCell(Vector3 start, int colour, Cell target)
    {
        const float timeToFly = UntilNextCup + RestOfFlight + 0.05f;
        var cup = Templates.Load("Prefabs/GamePlay/icecream")?.Spawn(Object);
        if (cup == null)
            return;
        cup.Position = start - new Vector3(0, 0, 5);
        SetPicture(cup.Find("icecream"), IceCreamCups.PictureOf(colour));
        PlaySound(BoardClips.Instance.IceCreamStartMoving);
        var end = target.Tile.Position.AsVector2();
        cup.DoMove(end, timeToFly).SetEase(Ease.Linear).OnComplete(() => EndFlight(cup));
    }

    private void EndFlight(SceneObject cup)
    {
        PlaySound(BoardClips.Instance.IceCreamEndMoving);
        Tween.Stop(cup);
        Destroy(cup);
    }

    private void PlaceCup(Cell cell, int colour)
    {
        AddPoints(PointsForNewCup);
        Board.IceCreamCups.Make(cell.Piece!, colour);
        QueueMatchCheck(cell);
        foreach (var beside in cell.Neighbours)
            if (beside.Piece != null)
                QueueMatchCheck(beside);
    }
}
