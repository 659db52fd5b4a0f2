namespace Vantor.Game;

/// <summary>How a collectable answers its tool: with a sound and flying bits for each hit, and with a puff when it is gone.</summary>
public sealed class ClearingFeel : SceneComponent, IEntityView
{
    [Stored, Sound] string hitSound = "";
    [Stored, Sound, Description("the sound when the obstacle disappears")] string goneSound = "";

    [Stored, Description("names in content/effects; empty for none")]
    string hitEffect = "", goneEffect = "";

    [Stored, Description("where the tool hits, above the ground")]
    float height = 0.3f;

    EntityBase owner;

    public float Height => height;

    public void Init(EntityBase entity, EntityData entityData)
    {
        owner = entity;
        owner.OnThisEntityDestroy += OnGone;
        if (SceneObject.Get<SwipeCleanTarget>() is var rubbed && rubbed != null)
            rubbed.OnSwiped += part => Play(hitSound, hitEffect, part.gameObject.Transform.Position);
    }

    public void Hit()
    {
        Play(hitSound, hitEffect, Transform.Position + new Vector3(0, height, 0));
        if (SceneObject.Get<MapObject>() is var mapObject && mapObject != null)
            mapObject.Pump();
    }

    protected override void WhenDestroyed()
    {
        if (!ReferenceEquals(owner, null))
            owner.OnThisEntityDestroy -= OnGone;
    }

    static void Play(string sound, string effect, Vector3 position)
    {
        Sound.Play(sound, position);
        Effects.Play(position, effect);
    }

    // A plant is also destroyed when the player takes it back while placing it.
    void OnGone(bool isClearing)
    {
        if (!isClearing && owner is EntityCollectable { Lives: 0 })
            Play(goneSound, goneEffect, Transform.Position);
    }
}
