using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Works out how a particle looks at an age, from the settings of its <see cref="Emitter"/> and its own random traits.
/// </summary>
internal static class ParticleLook
{
    /// <summary>Fills in all but the place of a particle.</summary>
    /// <param name="velocity">Its direction turns particles that are aligned.</param>
    internal static void Paint(
        Emitter emitter,
        ParticleTraits traits,
        float age,
        float life,
        Vector2 velocity,
        ref Particle particle
    )
    {
        var share = life > 0 ? Math.Clamp(age / life, 0, 1) : 1;
        particle.Sprite = emitter.Sprite.Length == 0 ? "" : traits.Pick(emitter.Sprite, Trait.Sprite);
        particle.Scale = ScaleOf(emitter, traits, age, share);
        particle.Angle = AngleOf(emitter, traits, age, velocity);
        particle.Color = ColorOf(emitter, traits, share);
        particle.Glow = emitter.Glow;
    }

    /// <param name="share">The part of its life that is over.</param>
    private static Vector2 ScaleOf(Emitter emitter, ParticleTraits traits, float age, float share)
    {
        var size = emitter.Size.At(traits.GetRandom(Trait.Size)) * (emitter.Sizes?.At(share) ?? 1);
        var scale = emitter.Stretch * size;
        if (emitter.Widths is not null)
            scale.X *= emitter.Widths.At(share);
        if (emitter.Heights is not null)
            scale.Y *= emitter.Heights.At(share);
        if (emitter.Tumble != 0)
            scale.Y *= MathF.Cos((emitter.Tumble * age + traits.GetRandom(Trait.Tumble)) * 2 * MathF.PI);
        return scale;
    }

    private static float AngleOf(Emitter emitter, ParticleTraits traits, float age, Vector2 velocity)
    {
        var heading = emitter.Aligned && velocity != Vector2.Zero ? ParticleFlight.AngleOf(velocity) : 0;
        return emitter.Angle.At(traits.GetRandom(Trait.Angle)) + emitter.Spin.At(traits.GetRandom(Trait.Spin)) * age + heading;
    }

    /// <param name="share">The part of its life that is over.</param>
    private static Color ColorOf(Emitter emitter, ParticleTraits traits, float share)
    {
        var color = traits.Pick(emitter.Color, Trait.Color);
        if (emitter.Fade is { } end)
            color = Color.Lerp(color, end, share);
        return color.WithAlpha(color.A * Math.Clamp(emitter.Alphas.At(share), 0, 1));
    }
}
