/*
 * Adds no state or steps to StoryMission, so changes there take effect here directly.
 */
namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_10 : StoryMission;
