namespace Vantor.Game;

/// <summary>The teaching films. A name is also the film's animation state and the key of its line.</summary>
public enum TraningAnimationEnum : byte
{
    buyChicken = 0,
    sowFields = 1,
    sowLogic = 2,
    harvest = 3,
    feedChicken = 4,
    collectEgg = 5,
    startBakery = 6,
    clickerLogic = 7,
    buyYard = 8,
}
