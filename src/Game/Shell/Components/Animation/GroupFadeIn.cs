using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fades a group of pictures and texts in when its object is shown for the first time; from then on they stay seen. The
/// template makes the group unseen.
/// </summary>
public sealed class GroupFadeIn : Component
{
    private const float FadeTime = 1;

    public GroupAlpha? Group;

    protected override void OnEnable()
    {
        if (Group != null)
            Group.DoFade(1, FadeTime);
    }
}
