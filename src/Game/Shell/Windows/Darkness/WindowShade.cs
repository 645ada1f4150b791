using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells <see cref="Darkness"/> how dark it is behind one window. A component of the dark picture there. Templates
/// switch it off for windows after which no other one opens, if something beside them stays lit.
/// </summary>
public sealed class WindowShade : Component
{
    private ImageView? picture;

    /// <summary>How much of the picture is seen, 0 to 1, also while the window fades.</summary>
    internal float Strength
    {
        get
        {
            var strength = picture!.Alpha;
            for (var above = Object; above != null && strength > 0; above = above.Parent)
                if (above.Get<GroupAlpha>() is { } group)
                    strength *= group.Alpha;
            return strength;
        }
    }

    protected override void OnEnable()
    {
        picture = Object.Require<ImageView>();
        Stage.Current.Service<Darkness>().Add(this);
    }

    protected override void OnDisable() => Stage.Current.Service<Darkness>().Remove(this);
}
