using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Plays the sounds of specials that go off. Those with a ghost in them have their own.</summary>
public sealed class BlastSounds : BoardPart
{
    internal void PlayStripe(SceneObject? stripe) => PlayLine(GhostFigure.IsOn(stripe));

    internal void PlayWrapper(SceneObject? wrapper) => PlaySquare(GhostFigure.IsOn(wrapper));

    internal void PlayLine(bool isGhost) =>
        PlaySound(isGhost ? BoardClips.Instance.GhostStripeBlast : BoardClips.Instance.StripeBlast);

    internal void PlaySquare(bool isGhost) =>
        PlaySound(isGhost ? BoardClips.Instance.GhostWrapperBlast : BoardClips.Instance.WrapperBlast);
}
