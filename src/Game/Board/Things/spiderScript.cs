/*
 * Plays a spider's animations and sounds as a chain: a caller starts one step, and the handler of
 * Completed picks the next by the name of the animation that ended. Spiders on the board keep an
 * injured flag that selects the variant at the start of a step; from there the name carries that
 * choice on. Spiders on a thread run a shorter chain of their own. Both take their clip names from
 * one shared sounds component and stay silent while there is none.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A spider on the board. A hit one is dizzy until it is well again; what follows a movement depends on that.</summary>
public sealed class spiderScript : Component
{
    public const int Laugh = 1, Land = 2, JumpUp = 3;

    /// <summary>
    /// Used both to start an animation and to recognise its end in OnCompleted, so the spelling has
    /// to stay the same as in the animation data.
    /// </summary>
    private const string Idle = "Idol Spider", Eyes = "Eyes Movemant Spider", Dizzy = "Dizziness_Loop";

    public CharacterAnimation? skeletonAnimation;

    public bool spiderInjured;

    /// <summary>Loops at rest since it last looked around, and how many it takes.</summary>
    public int loopCount, loopsForEye;

    protected override void OnCreate()
    {
        skeletonAnimation = Object.Require<CharacterAnimation>();
        skeletonAnimation.Completed += OnCompleted;
        loopsForEye = Chance.Range(1, 10);
    }

    protected override void OnDestroy() => skeletonAnimation!.Completed -= OnCompleted;

    public void spiderHitAnim()
    {
        spiderInjured = true;
        Play("Spider Hit");
        if (spiderSounds.instance != null) Say(spiderSounds.instance.spiderHit);
    }

    /// <summary>
    /// Dizziness loops and has no case in OnCompleted, so it goes on until another animation is
    /// set, as here.
    /// </summary>
    public void resetSpiderHealth()
    {
        spiderInjured = false;
        Play(Idle, loop: true);
    }

    /// <summary>
    /// Laugh leads on to the jump up by itself, so a caller need not ask for JumpUp after it. An id
    /// without a case changes nothing.
    /// </summary>
    public void spiderJumpAnimations(int id)
    {
        switch (id)
        {
            case Laugh:
                Play(spiderInjured ? "Spider laugh Injured" : "Spider laugh");
                if (spiderSounds.instance != null) Say(spiderSounds.instance.spiderLaugh1);
                break;
            case Land:
                Play(spiderInjured ? "jump_Reverse_injured" : "jump_Reverse");
                break;
            case JumpUp:
                Play(spiderInjured ? "jump_up_injured" : "jump_up");
                break;
        }
    }

    private void Play(string animation, bool loop = false) => skeletonAnimation!.SetAnimation(animation, loop);

    /// <summary>
    /// GetOrAdd creates the source on first use; an inactive object gets neither source nor sound.
    /// </summary>
    private void Say(string clip)
    {
        if (Object.ActiveInTree) Object.GetOrAdd<SoundSource>().audio_playOneShot(clip);
    }

    private void OnCompleted(TrackEntry ended)
    {
        switch (ended.Name)
        {
            case Idle:
                // With loopsForEye at 3, two ends raise loopCount to 1 and 2; the third resets it,
                // draws a new limit and plays the eyes, whose end leads back to rest.
                if (++loopCount < loopsForEye) break;
                (loopCount, loopsForEye) = (0, Chance.Range(4, 14));
                Play(Eyes);
                break;
            case Eyes or "jump_Reverse":
                Play(Idle, loop: true);
                break;
            case "Spider Hit" or "jump_Reverse_injured":
                Play(Dizzy, loop: true);
                break;
            case "Spider laugh":
                Play("jump_up");
                break;
            case "Spider laugh Injured":
                Play("jump_up_injured");
                break;
            // The sound comes once the jump up has ended. Nothing is started here, so the caller
            // has to ask for Land.
            case "jump_up" or "jump_up_injured":
                if (spiderSounds.instance != null) Say(spiderSounds.instance.onePlaceToAnother);
                break;
        }
    }
}

/// <summary>A spider that lets itself down on its thread.</summary>
public sealed class spiderFromTopAnim : Component
{
    private CharacterAnimation? skeletonAnimation;

    protected override void OnCreate()
    {
        skeletonAnimation = Object.Require<CharacterAnimation>();
        skeletonAnimation.Completed += OnCompleted;
    }

    protected override void OnDestroy() => skeletonAnimation!.Completed -= OnCompleted;

    public void spiderReachedOnBlock()
    {
        Object.ShowPart("rope", false);
        spiderJumpAnimations(spiderScript.JumpUp);
    }

    public void spiderJumpAnimations(int id)
    {
        if (id == spiderScript.JumpUp) skeletonAnimation!.SetAnimation("Entry_Animation_Jump", false);
        else if (id == spiderScript.Land) skeletonAnimation!.SetAnimation("jump_Reverse", false);
    }

    private void OnCompleted(TrackEntry ended)
    {
        // Landing leads to one laugh; the end of that laugh returns here, which closes the chain.
        if (ended.Name != "jump_Reverse") return;
        skeletonAnimation!.SetAnimation("Spider laugh", false);
        if (spiderSounds.instance != null) Object.GetOrAdd<SoundSource>().audio_playOneShot(spiderSounds.instance.spiderLaugh1);
    }
}

/// <summary>The voice of the spiders. It stays with the screen of the levels.</summary>
public sealed class spiderSounds : Component
{
    public static spiderSounds? instance;

    /// <summary>
    /// Each value is the field's own name, so renaming a field also changes the clip that is asked
    /// for.
    /// </summary>
    public string
        onePlaceToAnother = nameof(onePlaceToAnother), spiderDeath = nameof(spiderDeath), spiderLaugh1 = nameof(spiderLaugh1),
        spiderHit = nameof(spiderHit), webRelease = nameof(webRelease), webBreak = nameof(webBreak),
        spiderEntryOnWeb = nameof(spiderEntryOnWeb), spiderBoardHit = nameof(spiderBoardHit);

    protected override void OnCreate()
    {
        // The first one created stays the shared instance; later ones leave it in place.
        if (instance == null) instance = this;
    }
}
