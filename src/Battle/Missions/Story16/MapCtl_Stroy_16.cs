/*
 * Runs its mission purely on the wave flow inherited from StoryMission.
 */
namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_16 : StoryMission;
