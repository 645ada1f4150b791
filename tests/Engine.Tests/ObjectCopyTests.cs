using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>A copy of an object looks like the original does now, and refers to its own parts.</summary>
public sealed class ObjectCopyTests : TemplateTest
{
    [Fact]
    public void A_copy_has_the_present_look_and_its_own_references()
    {
        var made = Spawn(
            """
            Test tag=1
              + Everything target=label labels=label numbers=1
              label
                + TextView text=before
            """
        );
        made.Tag = "2";
        made.Require("label").Require<TextView>().Text = "now";
        made.Require("label").SetActive(false);
        _ = new SceneObject("new", made);
        var outside = new SceneObject("outside");
        made.Name = "renamed";

        var copy = made.Copy(outside);
        var part = copy.Require<Everything>();
        Assert.Equal("renamed(Clone)", copy.Name);
        Assert.Equal("2", copy.Tag);
        Assert.Equal(2, copy.Children.Count);
        Assert.Equal("now", copy.Require("label").Require<TextView>().Text);
        Assert.False(copy.Require("label").ActiveInTree);
        Assert.Same(copy.Require("label"), part.Target);
        Assert.Same(copy.Require("label").Require<TextView>(), part.Labels[0]);
        part.Numbers.Add(2);
        Assert.Single(made.Require<Everything>().Numbers);
        made.Require<Everything>().Target = outside;
        Assert.Same(outside, made.Copy().Require<Everything>().Target);
    }

    [Fact]
    public void Values_that_a_sleeping_copy_cannot_take_do_not_spoil_it()
    {
        var original = new SceneObject("original");
        original.Add<Awkward>();
        original.Add<Everything>().Text = "whole";
        Assert.Equal("whole", original.Copy().Require<Everything>().Text);
        var fault = Assert.Throws<InvalidOperationException>(() => Stage.Step());
        Assert.Contains("Awkward.Count", fault.Message);
        Assert.DoesNotContain("Awkward.Choice", fault.Message);
    }

    /// <summary>
    /// Only settings that differ are copied. Choice doesn't, and would refuse its own value. Count can't be read before
    /// the copy wakes, which is told as a fault.
    /// </summary>
    private sealed class Awkward : Component
    {
        private int[]? made;

        public int Number { get; set; }

        /// <summary>-1 for number 0. It can't be set to that.</summary>
        public int Choice
        {
            get => Number - 1;
            set => Number = value >= 0 ? value + 1 : throw new ArgumentOutOfRangeException(nameof(value));
        }

        /// <summary>Only known once awake.</summary>
        public int Count
        {
            get => made!.Length;
            set => made![0] = value;
        }

        protected override void OnCreate() => made = new int[3];
    }
}
