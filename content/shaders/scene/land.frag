// Land with its painted texture. COARSE adds rocks and tree tops, FINE smaller details, SHORE waves on the sand, and GRAIN a simple pattern
// for slow machines.
#include "air.glsl"
in vec3 look, place, kind, hazed;
in float hidden, flashed, sunlit;
out vec4 colour;
uniform sampler2D land, detail;
uniform vec3 landArea; // x and z of its corner, and length of a side
uniform vec3 tint;
uniform float pixel;
#if defined(SHORE) || defined(GRAIN)
uniform float seaHeight;
const float HIDES = 0.9; // how much each metre of water hides of its ground
#endif

#ifdef COARSE
in vec4 share; // amounts of detail, of sunlight and of sand, and the slope
in vec2 bend;
const float COARSE_TILE = 167.0, FINE_TILE = 21.0, TEXELS = 1024.0; // metres of a tile, and texels
#endif

void main() {
    float distance = length(look);
    vec3 v = look / distance;
    vec2 ground = place.xz;
#if defined(SHORE) || defined(GRAIN)
    float above = place.y - seaHeight;
#endif
#ifdef COARSE
    // the details are projected from above and from a side, because from above alone they would be stretched on cliffs
    float slope = share.w, near = share.x;
    // normal of the face itself: crags are steeper than the slope around them. It is computed relative to the camera, because neighbouring pixels of near
    // rock differ too little for the precision of map coordinates
    vec3 facing = abs(cross(dFdx(look), dFdy(look)));
    facing /= max(facing.y, 1.0e-6);
    bool alongX = facing.x < facing.z;
    float aside = max(facing.x, facing.z), wall = smoothstep(0.75, 1.35, aside);
    vec2 top = place.xz + bend, side = (alongX ? place.xy : place.zy) + bend, sideSun = alongX ? sunWay.xy : sunWay.zy;

    // the mipmap level is computed here, because at the edge of a cliff the graphics card would choose the smallest one
    float flatness = (kind.x * v.x - v.y + kind.y * v.z) * inversesqrt(1.0 + slope * slope);
    // at flat angles, a level between those of both directions looks sharp enough
    float across = log2(distance * pixel * TEXELS / COARSE_TILE), lean = -log2(clamp(flatness, 0.04, 1.0)), lod = across + 0.5 * lean - 0.2;
    vec4 coarse = textureLod(detail, top / COARSE_TILE, lod) - 0.5, coarseSide = textureLod(detail, side / COARSE_TILE, lod) - 0.5;
    float relief = mix(dot(coarse.rg, sunWay.xz), dot(coarseSide.rg, sideSun), wall) * 1.7;
    coarse = mix(coarse, coarseSide, wall);
    // makes the borders between grass, sand and rock ragged
    ground += coarse.rg * (34.0 * near);
#ifdef FINE
    float fineLod = floor(across + 0.25 * lean + 3.3), fineNear = clamp(2.6 - distance / 340.0, 0.0, 1.0);
    vec4 fine = (textureLod(detail, top / FINE_TILE, fineLod) - 0.5) * fineNear, fineSide = (textureLod(detail, side / FINE_TILE, fineLod) - 0.5) * fineNear;
    relief += mix(dot(fine.rg, sunWay.xz), dot(fineSide.rg, sideSun), wall) * 2.3;
    fine = mix(fine, fineSide, wall);
    ground += fine.rg * 7.0;
#endif
#endif
#ifdef COARSE
    vec3 light = textureLod(land, (ground - landArea.xy) / landArea.z, 0.0).rgb;
#else
    vec3 light = texture(land, (ground - landArea.xy) / landArea.z, -0.7).rgb;
#endif
    light *= light * 2.0 * tint * sunlit; // the texture has light of up to 2, which includes sun, shadows and sky

#ifdef GRAIN
    vec4 grain = texture(detail, place.xz / 47.0) - 0.5;
    light *= 1.0 + (grain.b + grain.a) * 0.8 * clamp(1.3 - distance / 800.0, 0.0, 1.0);
#endif

#ifdef COARSE
    float rocky = smoothstep(0.42, 0.85, slope + coarse.b * 0.5), sandy = share.z;
    // small mipmap levels have less contrast, so it is increased for distant rock
    float gain = 1.0 + 0.25 * max(lod, 0.0);
    // layers of stone, each with a bright upper edge above a dark joint
    float bed = fract(place.y / 31.0 + coarse.b * 0.9 + bend.x * 0.012);
    float stone = coarse.b * 1.15;
    float tufts = coarse.a * (0.35 + 1.55 * kind.z) * gain * (1.0 - sandy) + coarse.b * 0.3 * sandy;
#ifdef FINE
    stone += fine.b * 1.7;
    tufts += mix(fine.a * (0.35 + 0.35 * kind.z) + fine.b * 0.45, fine.b * 0.35, sandy);
#endif
    stone = stone * gain + (min(bed * 4.5, 1.0) - 0.35 * bed - 0.7) * 0.42 * clamp(slope * 2.0 - 1.6, 0.0, 1.0);
    relief *= (0.40 + 0.68 * rocky) * share.y * (1.0 - 0.7 * sandy) * gain;
    near = mix(near, sqrt(near), rocky);
    light *= 1.0 + near * (max((1.0 - relief) * (1.0 + mix(tufts, stone, rocky)), 0.12) - 1.0);
#endif

#ifdef SHORE
    // waves run up the sand, make it dark, and run back; on flat sand they are shorter, because foam would cover all of it
    float steep = clamp(slope * 4.0, 0.06, 1.0);
    float run = (0.34 + 0.30 * sin(time * 0.85 + bend.x * 0.15 + bend.y * 0.11)) * steep, y = above + (coarse.b * (2.4 - 1.8 * steep) + fine.b * 0.25) * steep;
    float wet = smoothstep(1.25, 0.55, y), film = smoothstep(0.02, -0.05, (y - run) / steep);
    light *= 1.0 - 0.42 * wet;
    float mirror = fifthPower(1.0 - max(-v.y, 0.0)) * 0.7 + 0.05;
    light = mix(light, mix(horizon, zenith, 0.25) * 0.9, wet * mirror * (0.55 + 0.45 * film));
    float lace = smoothstep(0.05, 0.32, fine.b + coarse.a * 0.4) * film * 0.55 + 0.7 * smoothstep(0.12, 0.0, abs(y - run) / steep) * smoothstep(-0.25, 0.05, fine.a);
    lace *= smoothstep(-0.25, 0.0, above);
    light = mix(light, sunLight * min(0.11 + 0.85 * sunWay.y, 0.5) + horizon * 0.62, clamp(lace, 0.0, 0.9) * near);
#endif
    light += (light * 0.5 + 0.01) * FLASH * flashed;
    colour = vec4(develop(light * (1.0 - hidden) + hazed), 1.0);
#if defined(SHORE) || defined(GRAIN)
    // alpha: share of the sea that is drawn over this pixel, so that the water ends on the sand without an edge
    float clear = max(1.0 + above * HIDES / max(-v.y, 0.3), 0.0);
    if (above < 0.0) colour.a = 1.0 - clear * clear;
#endif
}
