namespace Vantor.Game;

/// <summary>Lets a character's view answer a served order with an effect and a sound.</summary>
public sealed class GuestThanks : SceneComponent, IEntityView
{
    [Stored, Sound] string sound = "";

    [Stored, Description("a name in content/effects; it plays over the head")]
    string effect = "";

    public void Init(EntityBase entity, EntityData data) => ((EntityNPC)entity).OnQuestComplete += Thank;

    public void DeInit(EntityBase entity, EntityData data) => ((EntityNPC)entity).OnQuestComplete -= Thank;

    void Thank(EntityNPC npc, QuestInfo quest, bool isServed)
    {
        if (!isServed)
            return;
        Sound.Play(sound);
        Effects.Play(npc.Position + new Vector3(0, npc.Size.Y, 0), effect);
    }
}
