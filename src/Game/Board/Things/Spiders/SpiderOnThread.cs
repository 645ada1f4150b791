using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays the animations of a spider that comes from above on its thread and jumps onto the board. It then goes, and a
/// <see cref="Spider"/> takes its place.
/// </summary>
public sealed class SpiderOnThread : Component
{
    private CharacterAnimation? animation;

    protected override void OnCreate()
    {
        animation = Object.Require<CharacterAnimation>();
        animation.Completed += OnCompleted;
    }

    protected override void OnDestroy() => animation!.Completed -= OnCompleted;

    public void LeaveThread()
    {
        Object.ShowPart("rope", false);
        animation!.SetAnimation("Entry_Animation_Jump", false);
    }

    public void Land() => animation!.SetAnimation(Spider.Landing, false);

    private void OnCompleted(TrackEntry ended)
    {
        if (ended.Name != Spider.Landing)
            return;
        animation!.SetAnimation(Spider.HappyLaugh, false);
        if (SpiderSounds.Instance != null)
            Object.GetOrAdd<SoundSource>().PlaySound(SpiderSounds.Instance.SpiderLaugh);
    }
}
