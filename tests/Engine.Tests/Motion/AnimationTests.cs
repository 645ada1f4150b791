/*
 * Plays animation files and frame clips on a stage that moves only when a test steps it, and
 * checks poses, sprites, states and callbacks at chosen times. A test that needs a file writes it
 * first, then builds an object whose children bear the names of the parts in the clips, and gives
 * the player the file's name without folder or ending. StateAnimator moves between states,
 * CharacterAnimation queues animations and passes from one to the next, and FrameAnimation swaps
 * pictures. Events in a clip call back into Listener, which notes them or steers the animator in
 * turn.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Animations are text files with clips and states. A clip moves parts of an object: "lid at 0:0,0 0.5:0,1" lifts the
/// lid in half a second. A state plays a clip, and leads to others (->) when something happens.
/// </summary>
public sealed class AnimationTests : ContentTest
{
    /// <summary>Has methods that clips and states call by their names, as in "event 0 Step left".</summary>
    private sealed class Listener : Component
    {
        /// <summary>
        /// Entries stay in the order of the calls. Turn also reads their count, so a further entry
        /// made in the same test would shift the moment at which it changes the state.
        /// </summary>
        public List<string> Heard { get; } = [];

        private void Step(string foot) => Heard.Add(foot);

        /// <summary>
        /// Sets the trigger while the animator is still handling the event of the clip, so the
        /// trigger arrives in the middle of an update.
        /// </summary>
        private void Done() => Object.Require<StateAnimator>().SetTrigger("next");

        /// <summary>
        /// Changes the state from within an event, and only on the second call. Later calls are
        /// noted, but leave the state alone.
        /// </summary>
        private void Turn()
        {
            Heard.Add("turn");
            if (Heard.Count == 2)
                Object.Require<StateAnimator>().Play("Open");
        }
    }

    /// <summary>
    /// The lid stands at height 2 because places in a clip are added to where the part stood:
    /// "0.5:0,1" lifts it to 3, not to 1. The listener sits on the chest itself, beside the
    /// animator that the test adds, since its methods look for the animator on their own object.
    /// </summary>
    private SceneObject MakeChest()
    {
        var chest = new SceneObject("chest");
        new SceneObject("lid", chest) { LocalPosition = new Vector3(0, 2, 0) }
            .Add<SpriteView>()
            .Sprite = "lid";
        chest.Add<Listener>();
        return chest;
    }

    /// <summary>
    /// The first state, Closed, is where the animator begins. Opening leaves by itself when its
    /// clip ends after 0.5 seconds, while Open has no clip and waits for the switch "dark".
    /// </summary>
    private const string Chest = """
        clip Rest time=1 loop
          lid at 0:0,0 0.5:0,1 1:0,0
        clip Open
          lid angle 0:0 0.5:90
          lid sprite 0:lid 0.25:lid-open
          event 0 Step left
          event 0.5 Step right
        state Closed clip=Rest
          on open -> Opening
        state Opening clip=Open
          on end -> Open
        state Open
          on dark -> Closed
        on reset -> Closed
        """;

    [Fact]
    public void An_animator_follows_triggers_and_switches()
    {
        Write("animations/chest.txt", Chest);
        var chest = MakeChest();
        var animator = chest.Add<StateAnimator>();
        List<string> entered = [];
        // This must come before the file is set, as setting it enters the first state. Otherwise
        // "Closed" would be missing at the head of the list checked below.
        animator.StateEntered += entered.Add;
        animator.Animations = "chest";
        Stage.Run(0.5f);
        // Half a second is the top of the loop: 2 + 1 = 3. The tolerance allows for the step not
        // falling exactly on that time.
        Assert.Equal(3, chest.Find("lid")!.LocalPosition.Y, 0.05f);

        animator.SetTrigger("open");
        Stage.Step();
        Assert.Equal("Opening", animator.CurrentState);
        // The new clip does not move the lid, so it is back at its own height after one step
        // instead of staying near 3.
        Assert.Equal(2, chest.Find("lid")!.LocalPosition.Y);
        // The clip lasts 0.5 seconds, so 0.6 is enough to pass its end. The event at 0.5 lies
        // exactly on that end and must still be heard, once.
        Stage.Run(0.6f);
        Assert.Equal("Open", animator.CurrentState);
        // Open has no clip of its own, so the lid keeps the last pose of the clip before it.
        Assert.Equal(90, chest.Find("lid")!.LocalAngle, 0.01f);
        Assert.Equal("lid-open", chest.Find("lid")!.Get<SpriteView>()!.Sprite);
        Assert.Equal(["left", "right"], chest.Get<Listener>()!.Heard);

        // It closes when it gets dark, and the lid looks as before.
        animator.SetBool("dark", true);
        Stage.Step();
        Assert.Equal(["Closed", "Opening", "Open", "Closed"], entered);
        // Rest says nothing about sprites. The lid therefore gets back the one it had before any
        // clip changed it.
        Assert.Equal("lid", chest.Find("lid")!.Get<SpriteView>()!.Sprite);
    }

    [Fact]
    public void A_state_that_begins_in_the_middle_of_a_loop_plays_to_its_own_end()
    {
        // The loop takes 0.2 seconds with its event at 0.1, so Turn is called at 0.1 and 0.3, and
        // the second call plays Open. Open then lasts from 0.3 to 0.8, whatever point the loop had
        // reached.
        Write(
            "animations/top.txt",
            """
            clip Spin time=0.2 loop
              lid angle 0:0 0.2:90
              event 0.1 Turn
            clip Open
              lid angle 0:0 0.5:90
            state Spinning clip=Spin
            state Open clip=Open
              on end -> Spinning
            """
        );
        var animator = MakeChest().Add<StateAnimator>();
        animator.Animations = "top";
        // The second round calls "Turn" after 0.3 seconds.
        Stage.Run(0.5f);
        Assert.Equal("Open", animator.CurrentState);
        Stage.Run(0.5f);
        // One second has passed and Open ended at 0.8. Turn has been called a third time at about
        // 0.9, which no longer leads to Open because the count is past 2.
        Assert.Equal("Spinning", animator.CurrentState);
    }

    [Fact]
    public void A_trigger_set_by_the_last_event_of_a_clip_is_heard()
    {
        // The dot stands for the object itself. First has no "on end", so the only way to Second
        // is the trigger that Done sets at 0.2, the very time at which the clip is over.
        Write(
            "animations/box.txt",
            "clip A\n  . scale 0:1 0.2:2\n  event 0.2 Done\nstate First clip=A\n  on next -> Second\nstate Second time=1"
        );
        var box = new SceneObject("box");
        box.Add<Listener>();
        var animator = box.Add<StateAnimator>();
        animator.Animations = "box";
        Stage.Run(0.3f);
        Assert.Equal("Second", animator.CurrentState);
    }

    [Fact]
    public void Triggers_wait_for_a_hidden_object_and_do_not_reach_a_switched_off_animator()
    {
        // There are no states here, so the clips take their place: the first one is where the
        // animator begins, a trigger with the name of a clip plays it, and a clip that does not
        // loop leads back to the first.
        Write(
            "animations/ring.txt",
            "clip Idle time=1 loop\n  . scale 0:1\nclip startShake time=0.5\n  . angle 0:0 0.2:10 0.5:0"
        );
        var ring = new SceneObject("ring");
        ring.SetActive(false);
        var animator = ring.Add<StateAnimator>();
        animator.Animations = "ring";
        // The ring is hidden and no step has run yet. The trigger has to be kept until the ring is
        // shown and the next step reads it.
        animator.SetTrigger("startShake");
        ring.SetActive(true);
        Stage.Step();
        Assert.Equal("startShake", animator.CurrentState);
        // The shake lasts 0.5 seconds, so after 0.6 it has given way to Idle.
        Stage.Run(0.6f);
        Assert.Equal("Idle", animator.CurrentState);

        // Switched off, it hears no trigger. A trigger that is taken back does nothing either.
        animator.Enabled = false;
        animator.SetTrigger("startShake");
        animator.Enabled = true;
        animator.SetTrigger("startShake");
        animator.ResetTrigger("startShake");
        Stage.Step();
        Assert.Equal("Idle", animator.CurrentState);

        // A hidden object forgets its state.
        animator.Play("startShake");
        ring.SetActive(false);
        Assert.Equal("", animator.CurrentState);
        ring.SetActive(true);
        // No step lies between showing the ring and this check, so the first clip is entered as
        // soon as the ring is shown.
        Assert.Equal("Idle", animator.CurrentState);
    }

    [Fact]
    public void Without_a_file_triggers_run_prepared_tweens()
    {
        var panel = new SceneObject("panel");
        var tween = panel.Add<PreparedTween>();
        tween.Id = "grow";
        tween.To = new Vector3(2);
        tween.Time = 0.1f;
        // No animations are set, so the trigger looks for a prepared tween whose id is its name.
        // The run is twice as long as that tween.
        panel.Add<StateAnimator>().SetTrigger("grow");
        Stage.Run(0.2f);
        Assert.Equal(2, panel.LocalScale.X);
    }

    [Fact]
    public void A_clip_can_be_given_to_another_object_and_plays_only_when_told()
    {
        var sweet = new SceneObject("sweet");
        sweet.Add<SpriteView>().Sprite = "Candy_1";
        var first = sweet.Add<FrameAnimation>();
        first.AddClip(MotionClip.Frames("CandyHightLight", 10, false, "shine_1", "shine_2", "shine_3"));
        var other = new SceneObject("other");
        var picture = other.Add<SpriteView>();
        picture.Sprite = "Candy_2";
        var second = other.Add<FrameAnimation>();
        second.AddClip(first.GetClip("CandyHightLight")!);
        // Time passes before the check, so that a clip which started by itself on being added
        // would be noticed.
        Stage.Run(0.1f);
        Assert.False(second.IsPlaying);
        Assert.False(second.Has("Walk"));

        Assert.True(second.Play("CandyHightLight"));
        // At 10 pictures a second each one stays for 0.1 seconds, so 0.15 falls in the middle of
        // the second.
        Stage.Run(0.15f);
        Assert.Equal("shine_2", picture.Sprite);
        Assert.Equal("CandyHightLight", second.Playing);
        second.Stop();
        // Stopping gives back the sprite from before the clip, not the last picture shown. The
        // first object shares the clip but has its own playing state, so it never started.
        Assert.Equal("Candy_2", picture.Sprite);
        Assert.False(first.IsPlaying);
    }

    [Fact]
    public void A_character_reports_each_loop_with_its_whole_time_and_keeps_its_last_pose()
    {
        Write(
            "animations/boss.txt",
            """
            clip Idle time=1
              head at 0:0,0 0.5:0,1 1:0,0
            clip Hit time=0.5
              head angle 0:0 0.5:30
            """
        );
        var boss = new SceneObject("boss");
        var head = new SceneObject("head", boss);
        var character = boss.Add<CharacterAnimation>();
        character.Character = "boss";
        List<string> ends = [];
        character.Completed += entry =>
        {
            // The time is not set back at each loop: the one-second clip reports 1, 2 and 3.
            ends.Add($"{entry.Name} {entry.TrackTime}");
            // Changes the animation from within the report of its end. The loop must not go on
            // after that, so no "Idle 4" may appear, and Hit ends at 3.5 seconds, within the run
            // of 3.6.
            if (entry is { Name: "Idle", TrackTime: 3 })
                character.SetAnimation("Hit", loop: false);
        };
        character.SetAnimation("Idle", loop: true);
        Stage.Run(3.6f);
        Assert.Equal(["Idle 1", "Idle 2", "Idle 3", "Hit 0.5"], ends);
        Stage.Run(1);
        Assert.Equal("Hit", character.AnimationName);
        Assert.Equal(30, head.LocalAngle);
        // An animation without a loop reports its end once, although it stays the present one and
        // holds its pose.
        Assert.Equal(4, ends.Count);

        // Animations that are added come after the whole present one.
        character.SetAnimation("Idle", loop: true);
        Stage.Run(0.2f);
        character.AddAnimation("Hit", loop: false);
        character.AddAnimation("Missing", loop: false);
        Assert.Equal("Hit", character.Current!.Next!.Name);
        // Idle is now 0.9 seconds old and still plays, as the added animation waits for the end of
        // its round at 1.0. After 0.2 more, Hit has begun.
        Stage.Run(0.7f);
        Assert.Equal("Idle", character.AnimationName);
        Stage.Run(0.2f);
        Assert.Equal("Hit", character.AnimationName);
        Stage.Run(1.6f);
        // A name without a clip neither fails nor blocks the queue, but counts as one second long.
        // Hit runs from 1.0 to 1.5 and Missing from there to 2.5, before the run ends at 2.7.
        Assert.Equal("Missing 1", ends[^1]);
        Assert.True(character.Has("Idle"));
    }

    [Fact]
    public void A_character_that_is_cut_off_passes_into_its_next_animation()
    {
        // The angles 170 and -170 are only 20 degrees apart across the half turn, but 340 the
        // other way. This shows whether the head takes the short way.
        Write(
            "animations/girl.txt",
            """
            clip Jump time=1
              head at 0:0,0 0.5:0,80 1:0,0
              head angle 0:170
              head sprite 0:joy
            clip Cheer time=1
              head angle 0:-170
            clip Blink time=0.05
              head sprite 0:shut
            """
        );
        var girl = new SceneObject("girl");
        var head = new SceneObject("head", girl);
        var picture = head.Add<SpriteView>();
        picture.Sprite = "calm";
        var character = girl.Add<CharacterAnimation>();
        character.Character = "girl";
        character.SetAnimation("Jump", loop: false);
        // No step has run yet: setting an animation puts its first pose on at once.
        Assert.Equal(170, head.LocalAngle);
        Stage.Run(0.5f);

        // In the middle of her jump she is to cheer. Her head comes down and turns on, a little in each frame.
        character.SetAnimation("Cheer", loop: false);
        // Cheer names no sprite, and a sprite cannot pass over gradually, so the head has its own
        // back immediately, while height and angle still have their way to go.
        Assert.Equal("calm", picture.Sprite);
        var height = 80f;
        var angle = 170f;
        // The lower bounds in the checks also keep this from running forever: a head that stops in
        // the air fails the test.
        while (height > 0)
        {
            Stage.Step();
            Assert.InRange(height - head.LocalPosition.Y, 0.1f, 15);
            // The remainder brings the difference into -180 to 180, so a step from 179 to -179
            // counts as 2. Since it must be positive, the head may turn only upwards through 180.
            Assert.InRange(MathF.IEEERemainder(head.LocalAngle - angle, 360), 0.1f, 4);
            height = head.LocalPosition.Y;
            angle = head.LocalAngle;
        }

        Assert.Equal(-170, MathF.IEEERemainder(head.LocalAngle, 360), 0.01f);
        // The time of the new animation runs on during the passage, so it also tells how long the
        // passage took.
        Assert.InRange(character.Current!.TrackTime, 0.1f, 0.135f);

        // An animation that is shorter than this passage still ends in its own pose.
        character.SetAnimation("Blink", loop: false);
        Stage.Run(0.1f);
        // Blink does not turn the head, so its pose includes the head's own angle of 0, and this
        // must be reached exactly.
        Assert.Equal(0, head.LocalAngle);
        Assert.Equal("shut", picture.Sprite);
    }

    [Fact]
    public void Faults_in_a_file_are_named_with_their_line()
    {
        Write(
            "animations/bad.txt",
            """
            clip One
              lid at 0:1
              lid jump 0:1 1:2
            state A clip=Two
              on go -> B
              on go now -> A
            walk
            """
        );
        // Lines count from 1, and each one after the first has a fault, such as a place with one
        // number, or a clip or state that does not exist. They are sorted because the order of the
        // findings does not matter.
        Assert.Equal([2, 3, 4, 5, 6, 7], TemplateCheck.Run().Select(f => f.Line).Order());
    }
}
