namespace Cloverfold.Tests;

public class ParticlesTests
{
    [PlayTest]
    public void Pulled_to_a_target_each_particle_arrives_and_the_last_one_is_seen_as_last()
    {
        var effect = Make("{ PlayWhenEnabled: false, StartLifetime: 0.5, StartSpeed: 0 }");
        effect.Restart();
        for (int i = 0; i < 7; i++)
            effect.Emit(new Vector3(-5, 0, 0), 0.5f + i * 0.05f, applyShape: false);
        var (target, live, deaths) = (new Vector3(5, 0, 0), new Particle[8], new List<int>());
        float nearest = 99;
        while (effect.IsAlive())
        {
            int before = effect.Count, number = effect.Read(live);
            for (int i = 0; i < number; i++)
            {
                live[i].Position += (target - live[i].Position) * 0.2f;
                nearest = Math.Min(nearest, Vector3.Distance(live[i].Position, target));
            }
            effect.Write(live, number);
            Play.Frames(1);
            for (int left = before; left > effect.Count; left--)
                deaths.Add(left - 1);
        }
        Assert.Equal([6, 5, 4, 3, 2, 1, 0], deaths);
        Assert.InRange(nearest, 0, 0.1f);
    }

    [PlayTest]
    public void It_emits_what_its_text_says_and_is_over_when_the_last_particle_is()
    {
        var effect = Make("""
            { Duration: 1, EmissionRate: 10, Bursts: [ 5, "3..3@0.5" ], StartLifetime: 0.5..0.6, StartSpeed: 2, Direction: 0, Spread: 0, Local: true }
            """);
        Play.Frames(1);
        Assert.Equal(5, effect.Count);
        Play.Wait(0.45f);
        Assert.InRange(effect.Count, 9, 10);
        var live = new Particle[20];
        effect.Read(live);
        Assert.InRange(live[0].Position.X, 0.85f, 0.95f);
        Assert.Equal(0, live[0].Position.Y, 3);
        Play.Wait(0.6f);
        Assert.Equal((false, true), (effect.IsPlaying, effect.IsAlive()));
        Play.Wait(0.7f);
        Assert.False(effect.IsAlive());
    }

    [PlayTest]
    public void The_same_seed_gives_the_same_effect()
    {
        Assert.Equal(Places(7), Places(7));
        Assert.NotEqual(Places(7), Places(8));

        static string Places(int seed)
        {
            var effect = Make("{ PlayWhenEnabled: false, Shape: Circle, StartSpeed: 1..3 }");
            effect.Seed = seed;
            effect.Restart();
            effect.Emit(5);
            Play.Wait(0.2f);
            var live = new Particle[5];
            effect.Read(live);
            return string.Join(' ', Array.ConvertAll(live, one => one.Position.ToString()));
        }
    }

    [PlayTest]
    public void A_range_may_be_written_by_its_fields()
    {
        var life = Make("{ StartLifetime: { From: 2, To: 4 } }").StartLifetime;
        Assert.Equal((2f, 4f), (life.Evaluate(0), life.Evaluate(1)));
    }

    [PlayTest]
    public void It_lies_between_sprites_as_its_depth_says()
    {
        var stage = new Stage();
        stage.Add(1, depth: 5);
        var front = stage.Add(2, depth: -5);
        var effect = new SceneObject("effect").Add<Particles>();
        effect.Sprites = [front.Sprite];
        effect.StartColor = new Color(9 / 255f, 1, 1);
        effect.StartSpeed = 0;
        effect.Bursts = [new ParticleBurst { Count = 2 }];
        Assert.Equal([1, 9, 9, 2], stage.Draw());
    }

    static Particles Make(string text)
    {
        Content.Write("effect.yaml", "Particles: " + text.Trim());
        Assert.Empty(Content.Problems);
        return AssetStore.Load<SceneObject>("effect").Clone(null, active: true).Get<Particles>();
    }
}
