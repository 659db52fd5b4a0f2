namespace Vantor.SDK;

/// <summary>The sounds that the entity types of one feature make. <see cref="SoundManager"/> plays them.</summary>
public class EntitySounds : DataAsset
{
    [Description("when the entity's window opens")]
    public SoundManager.EntitySound[] soundsOnSelect = [];

    [Description("when a job is queued or started")]
    public SoundManager.EntitySound[] soundsOnStart = [];

    [Description("when a job is finished")]
    public SoundManager.EntitySound[] soundsOnEnd = [];

    [Description("when a product is claimed")]
    public SoundManager.EntitySound[] soundsOnCollect = [];

    [Description("when a finished job leaves as many products as there are slots")]
    public SoundManager.EntitySound[] soundsOnMaxDrop = [];
}
