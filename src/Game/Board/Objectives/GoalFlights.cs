using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Objects that fly to their goal, and what happens when they land. The sender names the method that ends the
/// flight; these methods differ only in what they show.
/// </summary>
public sealed partial class GoalFlights : PartOfBoard
{
    internal const string ArrivalBurst = "objective collect1", IconPop = "ObjAnim", IconHit = "cakeHitAnim";

    [PerMove]
    private int inLine;

    /// <summary>What flies at the same time sets out one after the other.</summary>
    internal int NextInLine() => ++inLine;

    internal int InLine => inLine;

    /// <summary>For each icon the game time at which it may show the next burst.</summary>
    private readonly Dictionary<SceneObject, double> burstEndTimes = [];

    // ---- Flights ----

    /// <summary>
    /// Flies something that was collected to its goal. It counts as in the air until it lands, so that the level
    /// is not lost before then.
    /// </summary>
    /// <param name="arrival">Ends the flight.</param>
    /// <param name="from">The cell that it comes from, for sweets.</param>
    internal void SendToGoal(SceneObject flying, SceneObject icon, Vector3[] path, float time, Ease ease, Action<FlightArrival> arrival,
        Cell? from = null, float delay = 0)
    {
        PendingFlights.Add(flying);
        var landing = new FlightArrival(flying, icon, from, 0);
        Tween.MoveTo(flying, new TweenArgs
        {
            Path = path,
            Time = time,
            Delay = delay,
            Ease = ease,
            IgnoreTimeScale = true,
        }).OnComplete(Landing(flying, () => arrival(landing)));
    }

    /// <summary>What lands after its board has gone does not count on the next one.</summary>
    internal Action Landing(SceneObject flying, Action arrival) => () =>
    {
        PendingFlights.Land(flying);
        if (Board == null) ReturnCopy(flying);
        else arrival();
    };

    internal static Vector3[] PathTo(Vector3 start, Vector3 end) =>
        [IsUpright ? BackUpright(start) : start - new Vector3(0.5f, 0.3f, 0), end with { Z = start.Z }];

    /// <summary>First a little back, then to just below the icon.</summary>
    internal static Vector3[] PathToGoal(SceneObject flying, SceneObject icon, float below)
    {
        var start = flying.Position;
        return [IsUpright ? BackUpright(start) : UpWithinView(start), new Vector3(icon.Position.X, icon.Position.Y - below, start.Z)];
    }

    /// <summary>Upright, the board is as wide as the screen: what flies draws back towards the middle, so that it stays in sight.</summary>
    private static Vector3 BackUpright(Vector3 start) =>
        start + new Vector3(start.X < Stage.Current.View.Center.X ? 0.5f : -0.5f, -0.3f, 0);

    private static Vector3 UpWithinView(Vector3 start)
    {
        const float margin = 0.4f;
        var view = Stage.Current.View;
        return start with { Y = Math.Max(Math.Min(start.Y + 1, view.Center.Y + view.HalfHeight - margin), start.Y) };
    }

    /// <summary>Where sweets hit their goal. Upright, its number stands above it; in wide windows it stands below, and has to be seen as it counts.</summary>
    internal static Vector3 PlaceOnIcon(SceneObject icon) => IsUpright ? icon.Position - new Vector3(0, 0.3f, 0) : icon.Position;

    /// <summary>First it swings aside.</summary>
    internal static Vector3[] BentPath(SceneObject flying, SceneObject icon, float below)
    {
        var start = flying.Position;
        var aside = !IsUpright || icon.Position.X > start.X ? 0.65f : -0.65f;
        return [start + new Vector3(aside, -0.4f, 0), new Vector3(icon.Position.X, icon.Position.Y - below, -1)];
    }

    /// <summary>A small copy of what was taken flies to its goal, if the level orders it.</summary>
    /// <param name="alwaysFlies">Also when there are enough of them.</param>
    internal SceneObject? SendSmall(Cell cell, int order, string template, float time, Action<FlightArrival> arrival,
        float delay = 0, float below = 0.3f, bool alwaysFlies = false)
    {
        if (!(alwaysFlies || Board.Goals.IsOrdered(order)) || Board.Goals.IconOf(order) is not { } icon) return null;
        var small = Templates.Load("Prefabs/GamePlay/" + template)?.Spawn(Object);
        if (small == null) return null;
        small.Position = cell.Tile.Position with { Z = FlightDepth };
        SendToGoal(small, icon, PathToGoal(small, icon, below), time, Ease.Linear, arrival, delay: delay);
        return small;
    }

    /// <summary>A copy in front of the board, in the object's place, that shows its colour in another form.</summary>
    internal SceneObject? Fly(PieceHit hit, string pictureEnding)
    {
        var place = hit.Piece.Position;
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: place with { Z = -7.5f });
        if (copy == null) return null;
        SetPicture(copy, PieceNames.NamePrefix + hit.ColourText + pictureEnding);
        copy.SetLayer(FlightLayer, withChildren: true);
        copy.LocalScale = Vector3.One;
        ShowOwnPicture(hit.Piece, false);
        return copy;
    }

    internal void FlyTo(SceneObject flying, SceneObject target, Action arrival) =>
        Tween.MoveTo(flying, new TweenArgs
        {
            X = target.Position.X,
            Y = target.Position.Y,
            Time = 0.5f,
            Ease = Ease.Linear,
        }).OnComplete(Landing(flying, arrival));

    // ---- Arrivals ----

    internal void EndFlight(FlightArrival landed, string trigger = IconPop)
    {
        ShowArrival(landed, trigger);
        if (landed.FlyingCopy == null) return;
        // Its trail dies away by itself.
        foreach (var trail in landed.FlyingCopy.Children)
        {
            trail.SetParent(Object);
            StartRoutine(RemoveTrail(trail, true));
        }

        Destroy(landed.FlyingCopy);
    }

    internal void ShowArrival(FlightArrival landed, string trigger = IconPop)
    {
        StartClip(Board.BoardSounds.GetArrivalSound());
        PulseGoalIcon(landed.Target, trigger);
    }

    /// <summary>Lets the icon of a goal swell, with a burst. Whatever lands shortly after shares that burst, as many at once would hide icon and number.</summary>
    internal void PulseGoalIcon(SceneObject? icon, string trigger = IconPop)
    {
        if (icon == null) return;
        if (icon.Get<StateAnimator>() is { } animator) animator.SetTrigger(trigger);
        var now = Stage.Current.Time;
        if (now < burstEndTimes.GetValueOrDefault(icon)) return;
        burstEndTimes[icon] = now + 0.3;
        ParticleSpawner.ParticlePool.Spawn(ArrivalBurst, position: icon.Position - new Vector3(0, 0, 2));
    }

    private IEnumerator<Wait> RemoveTrail(SceneObject? trail, bool despawn)
    {
        yield return Wait.Seconds(0.1f);
        if (despawn) ParticleSpawner.ParticlePool.Despawn(trail);
        else Destroy(trail);
    }

    /// <summary>Clean, without its trail, and ready for the next flight.</summary>
    internal static void ReturnCopy(SceneObject copy)
    {
        foreach (var trail in copy.Children) ParticleSpawner.ParticlePool.Despawn(trail);
        ResetCopy(copy);
        copy.Name = "Candy_1";
        ParticleSpawner.ParticlePool.Despawn(copy);
    }

    internal static void AddTrail(SceneObject copy)
    {
        var trail = ParticleSpawner.ParticlePool.Spawn(SmokeTrail, copy);
        if (trail != null) trail.LocalPosition = new Vector3(0, 0, 0.001f);
        copy.SetLayer(FlightLayer, withChildren: true);
    }

    // ---- Small copies ----

    internal SceneObject? SmallCopy(SceneObject piece, float depth, bool themed)
    {
        var copy = CopyInPlaceOf(piece, depth);
        if (copy == null) return null;
        copy.LocalScale = Vector3.One;
        SetPicture(copy, themed ? Board.SweetPicture(piece.Colour()) : PieceNames.SweetName(piece.Colour()));
        return copy;
    }

    /// <summary>The sweet itself is hidden: two of them would be seen until it is among the spares.</summary>
    private SceneObject? CopyInPlaceOf(SceneObject piece, float depth)
    {
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: Board.MatchResolver.TakePlaceOf(piece) with { Z = depth });
        if (copy != null && piece.Get<Visual>() is { } picture) picture.Enabled = false;
        return copy;
    }
}
