using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Lays clips over an object and its parts. Remembers the resting values of what it moves, so that the next clip starts
/// from them and stopping leaves nothing behind.
/// </summary>
internal sealed class Pose(SceneObject root)
{
    /// <summary>All that clips have moved and that is not known to rest.</summary>
    private readonly List<Held> held = [];

    /// <summary>What the present clip moves.</summary>
    private readonly List<(ClipTrack Track, Held Held)> active = [];

    private sealed class Held(SceneObject part, TrackKind kind)
    {
        internal SceneObject Part => part;

        internal TrackKind Kind => kind;

        internal Visual? Picture { get; } = part.Get<Visual>();

        /// <summary>The value that the game has given it, without any clip; for pictures the name below.</summary>
        internal Vector3 RestValue { get; set; }

        /// <summary>Where the last clip left it.</summary>
        internal Vector3 LastValue { get; set; }

        internal string Sprite { get; set; } = "";
    }

    internal void Begin(MotionClip clip)
    {
        foreach (var item in held)
            if (!item.Part.IsDestroyed)
                item.LastValue = Read(item.Part, item.Picture, item.Kind);
        Rest();
        active.Clear();
        foreach (var track in clip.Tracks)
        {
            var part = track.Part == "." ? root : root.Find(track.Part);
            if (part == null)
            {
                Log.WarnOnce($"{root.Path} has no part \"{track.Part}\" for the clip \"{clip.Name}\"");
                continue;
            }

            active.Add((track, Hold(part!, track.Kind)));
        }
    }

    internal void Show(float time)
    {
        foreach (var (track, item) in active)
        {
            if (item.Part.IsDestroyed)
                continue;
            if (track.Kind == TrackKind.Sprite)
            {
                Write(item, default, track.SpriteAt(time));
                continue;
            }

            var value = track.At(time);
            Write(
                item,
                track.Kind switch
                {
                    TrackKind.At => item.RestValue + new Vector3(value, 0),
                    TrackKind.Angle => item.RestValue + new Vector3(0, 0, value.X),
                    _ => item.RestValue * new Vector3(value, 1),
                },
                ""
            );
        }
    }

    /// <summary>
    /// Takes everything back by a share of the way to where the last clip left it. Pictures change at once.
    /// </summary>
    internal void BlendFromLast(float share)
    {
        foreach (var item in held)
        {
            if (item.Part.IsDestroyed || item.Kind == TrackKind.Sprite)
                continue;
            var value = Read(item.Part, item.Picture, item.Kind);
            var way = item.LastValue - value;
            if (item.Kind == TrackKind.Angle)
                way.Z = MathF.IEEERemainder(way.Z, 360);
            Write(item, value + way * share, "");
        }
    }

    /// <summary>Everything back to the resting pose.</summary>
    internal void Rest()
    {
        foreach (var item in held)
            if (!item.Part.IsDestroyed)
                Write(item, item.RestValue, item.Sprite);
    }

    /// <summary>Forgets parts that rest, so that the game's own changes to them count for the next clip.</summary>
    internal void Release() =>
        held.RemoveAll(static item =>
            item.Part.IsDestroyed
            || (Read(item.Part, item.Picture, item.Kind) == item.RestValue && SpriteOf(item.Picture) == item.Sprite)
        );

    private Held Hold(SceneObject part, TrackKind kind)
    {
        foreach (var known in held)
            if (ReferenceEquals(known.Part, part) && known.Kind == kind)
                return known;
        var item = new Held(part, kind);
        item.RestValue = item.LastValue = Read(part, item.Picture, kind);
        item.Sprite = SpriteOf(item.Picture);
        held.Add(item);
        return item;
    }

    private static string SpriteOf(Visual? picture) =>
        picture switch
        {
            SpriteView sprite => sprite.Sprite,
            ImageView image => image.Sprite,
            _ => "",
        };

    private static Vector3 Read(SceneObject part, Visual? picture, TrackKind kind) =>
        kind switch
        {
            TrackKind.At => part.LocalPosition,
            TrackKind.Angle => part.LocalAngles,
            TrackKind.Scale => part.LocalScale,
            TrackKind.Alpha => new Vector3(picture is null ? 1 : picture.Alpha, 1, 1),
            _ => default,
        };

    private static void Write(Held item, Vector3 value, string sprite)
    {
        switch (item.Kind)
        {
            case TrackKind.At:
                item.Part.LocalPosition = value;
                break;
            case TrackKind.Angle:
                item.Part.LocalAngles = value;
                break;
            case TrackKind.Scale:
                item.Part.LocalScale = value;
                break;
            case TrackKind.Alpha:
                if (item.Picture is { } picture)
                    picture.Alpha = value.X;
                break;
            default:
                if (item.Picture is SpriteView view)
                    view.Sprite = sprite;
                else if (item.Picture is ImageView image)
                    image.Sprite = sprite;
                break;
        }
    }
}
