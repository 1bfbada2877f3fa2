/*
 * Adds no rules of its own, so StoryMission's defaults decide everything.
 */
namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_19 : StoryMission;
