using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Lays clips over an object and its parts. Remembers the resting values of what it moves, so that the next clip starts
/// from them and stopping leaves nothing behind. <see cref="ClipPlayer"/> begins a clip, shows it at one time after
/// another, and takes everything back to rest when it is stopped. A clip that has ended keeps its last pose.
/// </summary>
internal sealed class Pose(SceneObject root)
{
    /// <summary>The resting values of all that clips have moved, until <see cref="RemoveResting"/>.</summary>
    private readonly List<PartValue> remembered = [];

    /// <summary>What the present clip moves.</summary>
    private readonly List<(ClipTrack Track, PartValue Value)> playing = [];

    /// <summary>Takes the last clip off, and finds the parts that this one moves.</summary>
    internal void Start(MotionClip clip)
    {
        foreach (var value in remembered)
            if (!value.IsGone)
                value.SetBlendStart();
        GoToRest();
        playing.Clear();
        foreach (var track in clip.Tracks)
        {
            var part = track.Part == ClipTrack.WholeObject ? root : root.Find(track.Part);
            if (part == null)
                Log.WarnOnce($"{root.Path} has no part \"{track.Part}\" for the clip \"{clip.Name}\"");
            else
                playing.Add((track, GetValue(part, track.Kind)));
        }
    }

    /// <summary>Shows the present clip as it is at a time.</summary>
    internal void Show(float time)
    {
        foreach (var (track, value) in playing)
        {
            if (value.IsGone)
                continue;
            if (track is SpriteTrack sprites)
                value.Sprite = sprites.PictureAt(time);
            else if (track is NumberTrack numbers)
                value.Value = Change(value.Rest, track.Kind, numbers.ValueAt(time));
        }
    }

    private static Vector3 Change(Vector3 rest, TrackKind kind, Vector2 change) =>
        kind switch
        {
            TrackKind.At => rest + new Vector3(change, 0),
            TrackKind.Angle => rest + new Vector3(0, 0, change.X),
            _ => rest * new Vector3(change, 1),
        };

    /// <summary>
    /// Takes everything back by a share of the way to where the last clip left it. Called after each
    /// <see cref="Show"/> while one clip passes into another, with a share that falls from 1 to 0. Pictures change at
    /// once.
    /// </summary>
    internal void BlendFromLast(float share)
    {
        foreach (var value in remembered)
        {
            if (value.IsGone || value.Kind == TrackKind.Sprite)
                continue;
            var now = value.Value;
            var way = value.BlendStart - now;
            if (value.Kind == TrackKind.Angle)
                way.Z = MathF.IEEERemainder(way.Z, 360);
            value.Value = now + way * share;
        }
    }

    /// <summary>Everything back to the resting pose.</summary>
    internal void GoToRest()
    {
        foreach (var value in remembered)
            if (!value.IsGone)
                value.GoToRest();
    }

    /// <summary>Forgets parts that rest, so that the game's own changes to them count for the next clip.</summary>
    internal void RemoveResting() => remembered.RemoveAll(static value => value.IsGone || value.IsAtRest);

    private PartValue GetValue(SceneObject part, TrackKind kind)
    {
        foreach (var known in remembered)
            if (ReferenceEquals(known.Part, part) && known.Kind == kind)
                return known;
        var value = new PartValue(part, kind);
        remembered.Add(value);
        return value;
    }
}
