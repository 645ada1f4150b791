using System.Numerics;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Base of tests with tweens, which move, turn, scale and fade objects over time. There are two ways to start them:
/// by a method of the object (DoMove), and by name with arguments (Tween.MoveTo).
/// </summary>
public abstract class TweenTest : StageTest
{
    protected static readonly Vector3 Here = new(1, 2, 3);

    protected static readonly Vector3 There = new(5, 2, 3);

    /// <summary>Has methods that tweens call by their names, as in OnComplete = "Landed".</summary>
    protected sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        private void Landed(int cell) => Heard.Add($"landed {cell}");

        private void Moved(float value) => Heard.Add($"at {value:0.0}");

        private IEnumerator<Wait> LandedSlowly()
        {
            Heard.Add("first");
            yield return Wait.Seconds(0.1f);
            Heard.Add("then");
        }
    }

    /// <summary>Runs until tweens just made are so many seconds old. The step in which they are made counts.</summary>
    protected void RunTo(float age) => Stage.Run(age - Clock.FrameTime);

    /// <summary>Makes an object that stands <see cref="Here"/>.</summary>
    protected SceneObject Make(string name = "sweet") => new(name) { LocalPosition = Here };
}
