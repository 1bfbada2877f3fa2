/*
 * Runs a mission entirely on the behaviour inherited from StoryMission, overriding nothing.
 */
namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_6 : StoryMission;
