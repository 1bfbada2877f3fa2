namespace Saltwing.Battle;

/// <summary>How a value follows its target: times in seconds.</summary>
public readonly record struct BdParams(float fastGain, float minSmoothTime, float maxSmoothTime, EaseTween.EaseType easeType);
