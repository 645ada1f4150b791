using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>The wheel of the mouse moves the list below the pointer.</summary>
public sealed class ListWheelTests : ScrollListTest
{
    [Fact]
    public void The_wheel_lets_a_list_glide_to_its_edges()
    {
        var (view, content, _) = MakeList();
        const int notches = 3;
        for (var i = 0; i < notches; i++)
        {
            Input.Wheel(PixelOf(view.Object), -1);
            Stage.Step();
        }

        // The list is still on its way.
        Assert.InRange(content.AnchoredPosition.Y, 20, 100);
        Stage.Run(0.5f);
        Assert.Equal(notches * WheelStep, content.AnchoredPosition.Y, 0.1f);

        // So many notches would lead far beyond the end.
        Input.Wheel(PixelOf(view.Object), -30);
        for (var i = 0; i < 60; i++)
        {
            Stage.Step();
            Assert.InRange(content.AnchoredPosition.Y, notches * WheelStep, LowerEnd + 0.1f);
        }

        Assert.Equal(LowerEnd, content.AnchoredPosition.Y, 0.1f);
    }

    /// <summary>
    /// A ground is a button behind a window, which closes it when pressed. It has no look of its own for that.
    /// </summary>
    /// <param name="pressedLook">The button changes its look when it is pressed; a ground doesn't.</param>
    /// <param name="hasWindow">There is a window between the button and the list.</param>
    /// <param name="moves">The list does.</param>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void The_wheel_reaches_a_list_behind_a_button_but_not_behind_a_ground(
        bool pressedLook,
        bool hasWindow,
        bool moves
    )
    {
        var (_, content, _) = MakeList();
        if (hasWindow)
            Box("window", Vector2.Zero, new Vector2(100, 100)).Add<ImageView>();
        var button = Element<Button>("above", 0, 50);
        button.PressedLook = pressedLook;
        Input.Wheel(PixelOf(button.Object), -1);
        Stage.Run(0.5f);
        Assert.Equal(moves, content.AnchoredPosition != Vector2.Zero);
    }
}
