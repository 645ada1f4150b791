using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Hands that show the player a drag or point at something, outside of lessons.</summary>
public sealed class HandTests : StageTest
{
    /// <summary>A hand that is open; a picture above it shows it pressing.</summary>
    private static SceneObject MakeHand(SceneObject? parent = null)
    {
        var hand = new SceneObject("hand", parent);
        hand.Add<ImageView>();
        new SceneObject("press", hand).Add<ImageView>();
        return hand;
    }

    [Fact]
    public void A_hand_on_an_object_drags_lets_go_and_begins_again()
    {
        var hand = MakeHand();
        var pressing = hand.Children[0].Require<ImageView>();
        hand.Add<DraggingHand>().ShowDrag(new SceneObject("candy"), new Vector2(0.75f, 0));

        // At the end of the drag.
        Stage.Run(0.75f);
        Assert.Equal(0.75f, hand.LocalPosition.X);
        Assert.True(pressing.Enabled);

        // Back at its start, lifted.
        Stage.Run(0.9f);
        Assert.Equal(0, hand.LocalPosition.X);
        Assert.False(pressing.Enabled);

        // At the end of the next drag.
        Stage.Run(1.15f);
        Assert.Equal(0.75f, hand.LocalPosition.X);
        Assert.True(pressing.Enabled);
    }

    [Fact]
    public void A_hand_without_a_way_only_points_for_a_while()
    {
        var hand = MakeHand();
        hand.Add<DraggingHand>().PointAt(new SceneObject("candy"), removeTime: 1);
        Stage.Run(0.9f);
        Assert.Equal(Vector3.Zero, hand.LocalPosition);
        Stage.Run(0.2f);
        Assert.True(hand == null, "the hand was not destroyed");
    }

    [Fact]
    public void A_hand_goes_from_cell_to_cell_until_it_is_gone()
    {
        // Boards stand somewhere in the window, not in its middle.
        var board = new SceneObject("board") { LocalPosition = new Vector3(5, 3, 0) };
        var hand = MakeHand(board);
        var leader = new SceneObject("leader").Add<HandBetweenCells>();
        leader.FromCell = new SceneObject("from", board);
        leader.ToCell = new SceneObject("to", board) { LocalPosition = new Vector3(2, 0, 0) };
        leader.Hand = hand;
        leader.HandOffset = new Vector2(0, 1);
        leader.ReleaseWay = new Vector2(0, -0.5f);
        leader.StartDragging();

        // At the second cell, let go there, and back at the first.
        Stage.Run(1.55f);
        Assert.Equal(2, hand.LocalPosition.X);
        Stage.Run(0.45f);
        Assert.InRange(hand.LocalPosition.Y, 0.5f, 0.6f);
        Stage.Run(0.6f);
        Assert.InRange(hand.LocalPosition.X, 0, 0.4f);

        // Nothing moves it any more.
        EngineObject.Destroy(hand);
        Stage.Run(3);
    }
}
