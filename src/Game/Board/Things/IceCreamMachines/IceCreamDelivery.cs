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
    private const int PointsForNewCup = 500;

    /// <param name="figure">Of the machine.</param>
    internal IEnumerator<Wait> Run(SceneObject figure, int colour, Cell target)
    {
        const float untilNextCup = 0.25f,
            restOfFlight = 0.4f;
        yield return StartRoutine(FillCup(figure, colour));

        FlyToCell(figure.Parent!.Position, colour, target);
        yield return Wait.Seconds(untilNextCup);
        // The machine shows an empty cup again.
        figure.ShowPart("mask", true);
        figure.Require<StateAnimator>().SetTrigger("cup_animation");
        yield return Wait.Seconds(restOfFlight);

        // The board may have changed under the flight.
        if (HoldsKind(target, PieceKind.Sweet))
            PlaceCup(target, colour);
    }

    private IEnumerator<Wait> FillCup(SceneObject figure, int colour)
    {
        const float timeToFill = 0.7f,
            timeToFinish = 0.7f;
        var sounds = BoardClips.Instance;
        figure.Require<IceCreamColour>().SetColour(colour);
        figure.Require<StateAnimator>().SetTrigger("ice_cream_fall");
        PlaySound(sounds.IceCreamMachineBlink);
        PlaySound(sounds.IceCreamMachineFill, 0.2f);
        yield return Wait.Seconds(timeToFill);

        figure.ShowPart("mask", false);
        figure.ShowPart("puff", true);
        var place = figure.Parent!.Position - new Vector3(0, 0, 6);
        ParticleSpawner.ParticlePool.Spawn("ice_cream_machine_produce", position: place);
        PlaySound(sounds.IceCreamMachineMake);
        yield return Wait.Seconds(timeToFinish);
    }

    private void FlyToCell(Vector3 start, int colour, Cell target)
    {
        const float timeToFly = 0.7f;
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
