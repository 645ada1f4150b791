using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pictures that move in an advertising clip: one for each of its <see cref="ClipActor"/>s.</summary>
/// <param name="root">The parent of the pictures.</param>
internal sealed class ClipCast(SceneObject root)
{
    private readonly List<(ClipActor Actor, SceneObject Picture)> actors = [];

    /// <summary>Replaces the pictures by those of another clip.</summary>
    internal void SetActors(List<ClipActor> newActors)
    {
        foreach (var (_, picture) in actors)
            EngineObject.Destroy(picture);
        actors.Clear();
        foreach (var actor in newActors)
            actors.Add((actor, MakePicture(actor.Size)));
    }

    private SceneObject MakePicture(Vector2 size)
    {
        var picture = new SceneObject("actor");
        picture.SetParent(root, keepWorldTransform: false);
        picture.GetOrAddRect().SizeDelta = size;
        picture.Add<ImageView>().TakesTouches = false;
        return picture;
    }

    /// <param name="time">Seconds from the clip's beginning.</param>
    /// <param name="alpha">1, and less while all of them fade out.</param>
    internal void Show(float time, float alpha)
    {
        foreach (var (actor, picture) in actors)
        {
            var hasAppeared = time >= actor.AppearsAt;
            picture.SetActive(hasAppeared);
            if (!hasAppeared)
                continue;
            var view = picture.Require<ImageView>();
            view.Sprite = actor.PictureAt(time);
            view.Alpha = actor.AlphaAt(time) * alpha;
            picture.AnchoredPosition = actor.PositionAt(time);
            picture.LocalAngle = actor.AngleAt(time);
            picture.LocalScale = new Vector3(actor.Scale.At(time), 1);
        }
    }
}
