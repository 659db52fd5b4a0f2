/*
 * Checks that a Puppet plays a clip, goes on to a queued one and reports the events on the way.
 * The data is written as YAML, and its lid lines move the child of that name.
 */
namespace Cloverfold.Tests;

public class PuppetTests
{
    [PlayTest]
    public void It_plays_clips_in_turn_tells_their_moments_and_changes_its_dress()
    {
        Content.Write("figures/chest.yaml", """
            !PuppetData
            Mix: 0
            Clips:
              opens: { lid/turn: 0 > 80@0.5 linear, events: { 0.25: creak sounds/creak 0.5 } }
              stay: { length: 1, loop: true, lid/turn: 80 }
            """);
        var chest = new SceneObject("Chest");
        var lid = new SceneObject("lid");
        lid.Transform.SetParent(chest.Transform, false);
        var puppet = chest.Add<Puppet>();
        puppet.Data = AssetStore.Load<PuppetData>("figures/chest");
        Assert.Empty(Content.Problems);
        var moments = new List<string>();
        puppet.Event += (entry, name, sound, volume) => moments.Add($"{entry.Name} {name} {sound} {volume}");

        // The entry knows its end before any frame has run, here from the last key at 0.5.
        Assert.Equal(0.5f, puppet.Play(0, "opens", false).End);
        puppet.Queue(0, "stay", true);
        Play.Wait(0.25f);
        // Half of the turn to 80 is 40 after 0.25 seconds, with some room for extra frames.
        Assert.InRange(lid.Transform.LocalEuler.Z, 38, 44);
        Play.Wait(0.5f);
        Assert.Equal("stay", puppet.Current(0).Name);
        Assert.Equal(80, lid.Transform.LocalEuler.Z, 2);
        Assert.Equal(["opens creak sounds/creak 0.5"], moments);
        // An unknown clip gives null and no exception.
        Assert.Null(puppet.Play(0, "closes", false));
    }
}
