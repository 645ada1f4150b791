using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts <see cref="IceBags"/> down to zero, where they set out. A bag has two numbers. The hidden
/// <see cref="NeedPart"/> falls as soon as a sweet for the bag is cleared, so that no other sweet is sent in its place.
/// The <see cref="LabelPart"/> that players see falls when the sweet has flown into the bag.
/// </summary>
public sealed class IceBagCounts : BoardThing
{
    /// <summary>The part of the shown number that takes its place at zero.</summary>
    private const string Tick = "check(Clone)";

    /// <summary>Gives a new bag both of its numbers, and the hidden tick.</summary>
    internal static void AddNumbers(SceneObject bag, int count)
    {
        var number = PieceNumbers.AddCount(bag, count, depth: -0.01f).Object;
        number.Name = LabelPart;
        var middleOfBag = -CountCorner with { Z = -0.001f };
        if (AddPart(number, "GamePlay/check", Tick, middleOfBag) is { } tick)
        {
            SetPicture(tick, bag.PlainName() + "_Check");
            tick.SetActive(false);
        }

        bag.AddHiddenNumber(NeedPart, count);
    }

    // ---- Sweets ----

    /// <summary>
    /// A sweet has been cleared. It flies to the bag of its colour that needs the fewest. If it counts for more than
    /// that, the next bag gets the rest.
    /// </summary>
    internal void Feed(SceneObject sweet)
    {
        var bags = Board.IceBags.IceBagsOnBoard;
        if (bags.Count == 0)
            return;
        var units = SweetBadge.UnitsOf(sweet);
        foreach (var (bag, unitsLeft, needsThen) in CollectorShare.Distribute(units, bags, Takes))
        {
            bag.SetNumber(NeedPart, needsThen);
            Send(sweet, bag, unitsLeft);
        }

        bool Takes(SceneObject bag) => bag.Colour() == sweet.Colour();
    }

    /// <summary>Lets a copy of a sweet fly into a bag.</summary>
    /// <param name="units">How many sweets it counts for.</param>
    private void Send(SceneObject sweet, SceneObject bag, int units)
    {
        if (Board.SweetCopies.Replace(sweet, FlightDepth, themed: true) is not { } copy)
        {
            ReceiveSweets(bag, units);
            return;
        }

        PendingFlights.Add(copy);
        FlyIntoCollector(copy, bag.Position with { Z = FlightDepth }, scale: 0.7f, time: 0.5f, delay: 0, Land);

        void Land()
        {
            ReceiveSweets(bag, units);
            PendingFlights.Land(copy);
            ParticleSpawner.ParticlePool.Despawn(copy);
        }
    }

    /// <summary>A sweet has landed in a bag, which may have gone meanwhile.</summary>
    private void ReceiveSweets(SceneObject? bag, int units)
    {
        if (Board.JarSplashes.TryBagSound())
            PlaySound(BoardClips.Instance.CollectorSplash);
        // Players have seen something fly in, so the number falls in any case.
        if (bag != null)
            LowerNumber(bag, by: Math.Max(units, 1));
    }

    /// <summary>
    /// A strike with the hammer, or of a small rocket, counts like one sweet. A bag for which enough sweets are on
    /// their way takes none.
    /// </summary>
    internal void Strike(SceneObject bag)
    {
        var need = bag.GetNumber(NeedPart) ?? 0;
        if (need < 1)
            return;
        bag.SetNumber(NeedPart, need - 1);
        LowerNumber(bag, by: 1);
    }

    // ---- The number that players see ----

    /// <summary>At zero, the bag sets out.</summary>
    internal void LowerNumber(SceneObject bag, int by)
    {
        if (bag.GetNumber(LabelPart) is not { } before)
            return;
        var left = Math.Max(before - by, 0);
        ShowNumber(bag, left);
        if (left > 0)
            return;

        ShowFull(bag);
        if (IceBags.IsWaiting(bag) && FindCell(bag) is { } cell)
            StartMoving(bag, cell);
    }

    private void ShowFull(SceneObject bag)
    {
        PlaySound(BoardClips.Instance.IceBagTick);
        Tween.PunchScale(
            bag,
            new TweenArgs
            {
                X = 0.45f,
                Y = -0.1f,
                Time = 1,
            }
        );
    }

    /// <summary>In place of a zero, players see a tick.</summary>
    private static void ShowNumber(SceneObject bag, int count)
    {
        var number = bag.Require(LabelPart);
        Tween.Stop(number);
        number.LocalScale = Vector3.One;
        var text = number.Require<TextView>();
        text.Text = FormatNumber(count);
        text.Enabled = count > 0;
        number.ShowPart(Tick, count == 0);
    }

    /// <summary>From an exit the bag leaves the board, from any other cell it takes a step.</summary>
    private void StartMoving(SceneObject bag, Cell cell)
    {
        bag.Require<IceBag>().IsWaiting = false;
        StartRoutine(
            IceBagExits.IsExit(cell) ? Board.IceBagGifts.Send(bag, cell) : Board.IceBagSteps.MoveBag(bag, cell)
        );
    }

    /// <summary>A bag has taken its step, and waits for the next sweets.</summary>
    internal void StartNextNumber(SceneObject bag)
    {
        var state = bag.Require<IceBag>();
        var isNumberNew = state.HasNewNumber;
        var count = state.TakeNextNumber();
        ShowNumber(bag, count);
        bag.SetNumber(NeedPart, count);
        state.IsWaiting = true;

        if (isNumberNew)
            PlaySound(BoardClips.Instance.IceBagCountUpdate);
        PlaySound(BoardClips.Instance.IceBagDown);
        var ring = ParticleSpawner.ParticlePool.Spawn(GoalArrivals.ArrivalBurst, bag.Require(LabelPart));
        if (ring != null)
            ring.LocalPosition = new Vector3(0, 0, -0.001f);
    }
}
