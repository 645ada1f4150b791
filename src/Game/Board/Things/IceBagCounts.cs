using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts <see cref="IceBags"/> down to zero, where they set out. A bag has two numbers. The hidden <see cref="Need"/>
/// falls as soon as a sweet for the bag is cleared, so that no other sweet is sent in its place. The number that
/// players see falls when the sweet has flown into the bag.
/// </summary>
public sealed class IceBagCounts : ThingOnBoard
{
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
        foreach (var (bag, unitsLeft, needsThen) in CollectorShare.ShareOut(units, bags, Takes))
        {
            bag.SetCount(Need, needsThen);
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
            Land(copy: null, bag, units);
            return;
        }

        PendingFlights.Add(copy);
        SendInto(copy, bag.Position with { Z = FlightDepth }, scale: 0.7f, time: 0.5f, delay: 0, () =>
            Land(copy, bag, units)
        );
    }

    private void Land(SceneObject? copy, SceneObject bag, int units)
    {
        if (Board.JarSplashes.TryBagSplash())
            StartClip(BoardClips.Instance.CollectorSplash);
        var shownNumber = bag == null ? null : bag.Find(ShownNumber);
        var number = shownNumber == null ? null : shownNumber.Get<TextView>();
        if (number != null)
            LowerNumber(number, Math.Max(units, 1));
        if (copy == null)
            return;
        PendingFlights.Land(copy);
        ParticleSpawner.ParticlePool.Despawn(copy);
    }

    /// <summary>
    /// A strike with the hammer counts like one sweet. A bag for which enough sweets are on their way takes none.
    /// </summary>
    internal void Strike(SceneObject bag)
    {
        var need = bag.CountOf(Need) ?? 0;
        if (need < 1 || bag.Find(ShownNumber) is not { } number)
            return;
        bag.SetCount(Need, need - 1);
        LowerNumber(number.Require<TextView>(), by: 1);
    }

    private void LowerNumber(TextView number, int by) => ShowNumber(number, number.Text.ToIntOrDefault(0) - by);

    /// <summary>Shows another number on a bag. At zero a tick takes its place, and the bag sets out.</summary>
    public void ShowNumber(TextView number, int left)
    {
        Tween.Stop(number.Object);
        number.Object.LocalScale = Vector3.One;
        number.Text = Digits(Math.Max(left, 0));
        number.Enabled = left > 0;
        number.Object.ShowPart(IceBags.Tick, left <= 0);
        if (left <= 0)
            SetOut(number);
    }

    private void SetOut(TextView number)
    {
        StartClip(BoardClips.Instance.IceBagTick);
        var bag = number.Object.Parent!;
        Tween.PunchScale(
            bag,
            new TweenArgs
            {
                X = 0.45f,
                Y = -0.1f,
                Time = 1,
            }
        );
        if (!IceBags.IsWaiting(bag) || FindCell(bag) is not { } cell)
            return;
        bag.Require<IceBag>().IsWaiting = false;
        if (IceBagExits.IsOn(cell))
            Board.IceBagGifts.Send(bag, cell);
        else
            StartRoutine(Board.IceBagSteps.MoveOn(cell, number));
    }

    /// <summary>A bag has taken its step, and waits for the next sweets.</summary>
    internal void BeginNextNumber(TextView number)
    {
        var bag = number.Object.Parent!;
        var state = bag.Require<IceBag>();
        if (state.HasNewNumber)
            StartClip(BoardClips.Instance.IceBagCountUpdate);
        var count = state.TakeNextNumber();
        ShowNumber(number, count);
        state.IsWaiting = true;
        bag.SetCount(Need, count);
        StartClip(BoardClips.Instance.IceBagDown);
        var ring = ParticleSpawner.ParticlePool.Spawn(GoalArrivals.ArrivalBurst, number.Object);
        if (ring != null)
            ring.LocalPosition = new Vector3(0, 0, -0.001f);
    }
}
