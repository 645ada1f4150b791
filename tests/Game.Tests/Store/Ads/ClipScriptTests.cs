/*
 * Checks the path of a clip from its written lines to the screen: ClipScript.Read turns text into
 * actors, captions and sounds, and ClipFilm opens the result and shows it at a given time. Some
 * tests ask an actor for its place, angle and picture without a film, others spawn the film from
 * its template. The rest feed in text that must be refused with a FormatException.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// The written films of which the game's advertising clips are made: where each picture is at each moment.
/// </summary>
public sealed class ClipScriptTests : StageTest
{
    /// <summary>The cat of a film that goes on with these lines. They begin with the film's third line.</summary>
    private static ClipActor Actor(string lines) =>
        ClipScript.Read("game PAWLAS\n1 cat = hero-PAWLAS 100,80 at -50,20 turned 5\n" + lines).Actors[0];

    [Fact]
    public void Every_clip_can_be_shown_and_asks_only_for_what_there_is()
    {
        // The number is fixed, so adding or removing a clip means changing it here.
        Assert.Equal(12, ClipFilm.Names.Count);
        var film = Templates.Load("Clips/Film")!.Spawn().Require<ClipFilm>();
        foreach (var name in ClipFilm.Names)
        {
            var clip = ClipFilm.Load(name);
            Assert.Equal(name, clip.Game);
            Assert.All(clip.Actors.SelectMany(actor => actor.Pictures), look =>
                Assert.True(PictureCatalog.Exists(look.Name), $"{name}: {look.Name}")
            );
            // A text counts as missing when the look-up gives back the id itself.
            Assert.All(clip.Captions, caption =>
                Assert.NotEqual(caption.TextId, LocaleManager.Instance.GetText(caption.TextId))
            );
            Assert.All(clip.Sounds, sound => Assert.True(SoundLibrary.Exists(sound.Name), $"{name}: {sound.Name}"));
            Assert.All(clip.Sounds, sound =>
                Assert.True(sound.At < ClipScript.CardAt, $"{name}: the card hides what happens at {sound.At}")
            );

            // One film opens all clips in turn. Nothing is compared while it runs through them in
            // steps of half a second: the test fails if a moment throws.
            film.Open(clip);
            for (var time = 0f; time < ClipScript.Length; time += 0.5f)
                film.ShowAt(time);
        }
    }

    [Fact]
    public void Behind_the_card_nobody_of_the_film_is_left()
    {
        var film = Templates.Load("Clips/Film")!.Spawn().Require<ClipFilm>();
        film.Open(ClipScript.Read("game PAWLAS\n1 cat = hero-PAWLAS 100,80 at -50,20"));
        var cat = Assert.Single(film.ActorRoot!.Children).Require<ImageView>();
        // At the very moment of the card the cat is still fully visible; one second later it must
        // be gone.
        film.ShowAt(ClipScript.CardAt);
        Assert.Equal(1, cat.Alpha);
        film.ShowAt(ClipScript.CardAt + 1);
        Assert.Equal(0, cat.Alpha);
    }

    [Fact]
    public void A_picture_can_be_asked_for_any_moment()
    {
        // The lines are not in order of time: the hop at 2 stands after the move at 3.
        var cat = Actor(
            """
            2 cat to 50,20 in 2 Linear     # a remark
            3 cat to 0,120 in 1 Linear
            2 cat hop 40 in 1
            4 cat as hero-MOTHPOST
            """
        );
        // The cat's own line begins at 1, yet an earlier moment gives its starting place.
        Assert.Equal(new Vector2(-50, 20), cat.PositionAt(0));
        // A quarter of the way, and at the top of its hop.
        Assert.Equal(new Vector2(-25, 60), cat.PositionAt(2.5f));
        // The first move would reach 50,20 at 4, but the second takes over at 3, halfway at x = 0,
        // and goes up from there. The hop from 2 to 3 is over, so y is back at 20.
        Assert.Equal(new Vector2(0, 20), cat.PositionAt(3));
        // Halfway up.
        Assert.Equal(new Vector2(0, 70), cat.PositionAt(3.5f));
        Assert.Equal(new Vector2(0, 120), cat.PositionAt(9));

        Assert.Equal(5, cat.AngleAt(3));
        // A change of picture already counts at its own moment, 4.
        Assert.Equal(("hero-PAWLAS", "hero-MOTHPOST"), (cat.PictureAt(3), cat.PictureAt(4)));
    }

    /// <summary>Clips may come from outside, so their lines are checked.</summary>
    [Theory]
    [InlineData("0 dog to 1,2 in 1")]
    [InlineData("0 cat to 1e9,0 in 1")]
    [InlineData("0 cat to NaN,0 in 1")]
    [InlineData("0 cat to")]
    [InlineData("0 cat explode 3")]
    [InlineData("soon cat hop 3 in 1")]
    [InlineData("0 x = ../../secret 1,1 at 0,0")]
    public void What_is_no_clip_is_refused_with_its_line(string line) =>
        Assert.StartsWith("line 3", Assert.Throws<FormatException>(() => Actor(line)).Message);

    [Fact]
    public void A_clip_for_a_game_that_is_not_known_here_is_refused()
    {
        // A text may fail at either step, as reading and opening share one call here. The next
        // text fails in reading, since it does not begin with a game.
        var film = Templates.Load("Clips/Film")!.Spawn().Require<ClipFilm>();
        Assert.Throws<FormatException>(() => film.Open(ClipScript.Read("game NOSUCH")));
        Assert.Throws<FormatException>(() => ClipScript.Read("0 say hello"));
        Assert.Throws<FormatException>(() => ClipScript.Read(new string('#', 30_000)));
    }
}
