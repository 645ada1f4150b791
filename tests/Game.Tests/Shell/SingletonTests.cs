/*
 * Follows a singleton through its life: a placed component is adopted and its object renamed, and
 * a second one is destroyed together with its object.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>There is one manager of each kind in the game.</summary>
public sealed class SingletonTests : StageTest
{
    [Fact]
    public void A_manager_is_found_or_made_and_a_second_one_goes()
    {
        var placed = new SceneObject("somewhere").Add<Keeper>();
        Assert.Same(placed, Keeper.Instance);
        Assert.Equal("Keeper", placed.Object.Name);
        var second = new SceneObject("second");
        second.Add<Keeper>();
        // Destroyed objects equal null.
        Assert.True(second == null);
        Assert.Same(placed, Keeper.Instance);

        EngineObject.Destroy(placed.Object);
        // With the placed one destroyed, the getter must make a new instance, not hand out the
        // dead one.
        Assert.NotSame(placed, Keeper.Instance);
        Assert.True(Keeper.Instance.Object.OutlivesScenes);
    }

    private sealed class Keeper : Singleton<Keeper>;
}
