/*
 * Carries the price, title key, sound and timing of a step, while what changes in the room lies in
 * the item group. RoomData.GetLevel joins the two through name and level.
 */
namespace Vantor.Game;

/// <summary>One step of a renovation. It applies a level of the item group of the same name.</summary>
public class RoomStage
{
    public string name = "";
    /// <summary>
    /// Counts from 1: level 2 reads levels[1] of the group. With 0, or a number above the group's
    /// level count, RoomData.GetLevel returns null.
    /// </summary>
    [Description("the level of the group with this stage's name")] public int level = 1;
    [Description("the key of its title")]
    public string nameTag = "";
    [Description("the game does not read it")]
    public bool useSounds, useDelayOnStageComplete;
    [Sound] public string soundOnStageCompleteTag = "";
    [Description("seconds between the choice and the new look")]
    public float delayOnComplete;
    [Description("it completes by itself after the stage that completedStagePrerequisite names")]
    public bool skippableStage;
    [Description("the name of the stage after which a skippable stage completes by itself")] public string completedStagePrerequisite = "";
    public Item[] price = [];
    [Description("the game does not read it; rewards belong to the room")]
    public Item[] stepReward = [];

    public RoomStage() { }

    public RoomStage(string name, int level) => (this.name, this.level) = (name, level);
}
